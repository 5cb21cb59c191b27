/*
 * Explains a reward, currency or sale to the player, in an alert or a panel. The public methods
 * for rewards, currencies and sales first deal with their special cases and then meet in Explain,
 * which chooses by type. Items, characters and rooms are looked up as designs and shown in panels,
 * which OpenFilled creates, fills and shows; the rest get an alert with a text. If no design or
 * description is found there, nothing opens.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What the player reads after a tap on a reward.</summary>
public partial class SharedManager
{
    public static void ShowInfoPanel(QVResourceGroup reward)
    {
        if (reward.resourceType == CurrencyType.Research) return;
        // An achievement without a design goes on to Explain, whose default case shows the general
        // description of the currency, if there is one.
        if (reward.resourceType == CurrencyType.Achievement
            && Designs.Find<AchievementDesign>(reward.resourceId) is { } achievement)
            AlertController.ShowAlert(achievement.AchievementTitle, achievement.AchievementDescription,
                sprite: reward.GetSpriteForReward());
        else Explain(reward.resourceType, reward.resourceId, reward.GetSpriteForReward());
    }

    /// <param name="quantity">Not shown: the panels explain the thing itself.</param>
    public static void ShowInformationOfObjectTypeCurrency(CurrencyType type, int id, int quantity = 0)
    {
        // The id counts only if it leads to a research design; otherwise the general description
        // is tried, without a picture.
        if (type == CurrencyType.Research && Designs.Find<ResearchDesign>(id) is { } research)
            AlertController.ShowAlert($"{"Research".Translate()} - {research.ResearchName}",
                research.ResearchDescription, sprite: research.Sprite);
        else Explain(type, id, sprite: null);
    }

    /// <summary>
    /// Sales without a currency of their own, such as FleetGift, become Unknown and are explained
    /// only if CurrencyInfo describes that type.
    /// </summary>
    public static void ShowInformationOfObjectTypeSale(SaleType type, int id, int quantity = 0) =>
        ShowInformationOfObjectTypeCurrency(type switch
        {
            SaleType.Character => CurrencyType.Character,
            SaleType.Bonus => CurrencyType.Vorazir,
            SaleType.Room => CurrencyType.Room,
            SaleType.Item => CurrencyType.Item,
            _ => CurrencyType.Unknown,
        }, id, quantity);

    public static void ShowItemInfoPanel(ItemDesign itemDesign, Action? buttonAction, string actionButtonText,
        string actionDescription = "") =>
            OpenFilled<IItemInfoPanel>("BattlePass/BPItemInfoPanel",
                panel => panel.ShowItem(itemDesign, buttonAction, actionButtonText, actionDescription));

    private static void Explain(CurrencyType type, int id, SpriteDesign? sprite)
    {
        switch (type)
        {
            // Gas and minerals ignore the id they came with: each has a fixed item design that
            // explains it.
            case CurrencyType.Gas: ExplainItem(QVResourceGroup.GasItemDesignId); break;
            case CurrencyType.Mineral: ExplainItem(QVResourceGroup.MineralItemDesignId); break;
            case CurrencyType.Item: ExplainItem(id); break;
            case CurrencyType.Character: ExplainDesign<CharacterDesign>("CharacterInfoPopupPanel", id); break;
            case CurrencyType.Room: ExplainDesign<RoomDesign>("RoomInfoPopupPanel", id); break;
            case CurrencyType.Points or CurrencyType.PurchasePoints:
                AlertController.ShowAlert("Reward Points".Translate(),
                    "A special currency obtained from tournament and promotion purchases.".Translate(), sprite: sprite);
                break;
            default:
                // The pattern fails for a missing entry as well as for an empty description, so no
                // blank alert appears.
                if (CurrencyInfo.Of(type) is { Description.Length: > 0 } info)
                    AlertController.ShowAlert(info.Name.Translate(), info.Description.Translate(), sprite: sprite);
                break;
        }
    }

    private static void ExplainItem(int id)
    {
        if (Designs.Find<ItemDesign>(id) is { } item) ShowItemInfoPanel(item, buttonAction: null, actionButtonText: "");
    }

    /// <summary>
    /// T decides both where the id is looked up and which interface the panel must offer, so the
    /// panel name has to match it: RoomDesign needs a panel with IDesignInfoPanel of RoomDesign.
    /// </summary>
    private static void ExplainDesign<T>(string panelName, int id) where T : class
    {
        if (Designs.Find<T>(id) is { } design)
            OpenFilled<IDesignInfoPanel<T>>(panelName, panel => panel.ShowDesign(design));
    }

    /// <summary>
    /// Fills the panel before showing it, so that it has its content when it becomes active. If no
    /// panel could be created, fill is never called.
    /// </summary>
    private static void OpenFilled<TPanel>(string panelName, Action<TPanel> fill) where TPanel : class
    {
        if (MenuPanelController.CreateMenuPanel(panelName, GameController.CurrentSceneController?.GetMenuPanel())
                is not { } panel)
            return;
        if (panel.Get<TPanel>() is { } filled) fill(filled);
        Show(panel);
    }

    private static void Show(SceneObject panel)
    {
        panel.Active = true;
        panel.Get<MenuPanel>()?.ShowMenu();
    }
}
