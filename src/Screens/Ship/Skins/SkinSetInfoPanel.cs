/*
 * Fills a small panel from one skin set and keeps that set, so that ShowInfo can open its
 * description on a later tap.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Names a skin set and says whether the player has it; for player-made sets also how often they have been bought.
/// </summary>
public sealed class SkinSetInfoPanel : Component
{
    public Image icon = null!;
    public Label nameText = null!;
    public SceneObject totalPurchasesPanel = null!;
    public Label totalPurchasesText = null!;
    private SkinSet? _skinSet;

    public void InitializeSkinSetInfo(SkinSet skinSet)
    {
        _skinSet = skinSet;
        icon.SetImageSprite(skinSet.Sprite, nativeSize: false);
        // Without a user the comparison with true gives false, and the set is shown as locked.
        var isOwned = CurrentPlayer.Instance.User?.HasUnlockedSkin(skinSet.SkinSetId) == true;
        var (color, state) = isOwned ? ("lime", "Unlocked".Translate()) : ("red", "Locked".Translate());
        // The label reads colour tags, so the set's name goes through Markup.Plain first, while
        // the tags around the state are meant to work.
        nameText.Text = $"{Markup.Plain(skinSet.SkinSetName ?? "")} (<color={color}>{state}</color>)";
        totalPurchasesPanel.Active = skinSet.IsUGCSkinSet();
        totalPurchasesText.Text = skinSet.PurchaseCount.ToFormattedString(roundUp: false);
    }

    public void ShowInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (_skinSet is { } set) AlertController.ShowAlert(set.SkinSetName, set.SkinSetDescription, sprite: set.Sprite);
    }
}
