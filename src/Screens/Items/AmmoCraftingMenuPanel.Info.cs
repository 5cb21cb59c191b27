using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a kind of ammunition can do, and getting rid of it. Androids have a page of their own here.</summary>
public sealed partial class AmmoCraftingMenuPanel
{
    /// <summary>The android as it would come aboard, at its highest level.</summary>
    private QVCharacter? androidQVCharacter;

    public SceneObject ammoCraftingMenuAndroidInfoPanel = null!, androidSpriteContainer = null!,
        androidBadgeContainer = null!, skinButton = null!;
    public SceneObject androidStatsPanel = null!;
    public Template androidStat = null!;
    public Label androidNameText = null!, androidDescriptionText = null!, androidLevelText = null!,
        androidAbilityText = null!;
    public Image androidProfileImage = null!, androidAbilityIcon = null!;
    public Template androidBadge = null!;
    public AmmoInfoSkinPanel skinPanel = null!;

    public void ShowAmmoCraftingSelectionInfoPanel(int index)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (validItems?.ElementAtOrDefault(index) is not { ItemDesign: { } design } item) return;
        AmmoInfoSkinPanel.selectedItem = item;
        if (Room?.RoomType != RoomType.Android) ShowAmmoInfoPanel(item);
        else if (design.CharacterDesign is { } android) ShowAndroid(design, android);
    }

    public void ShowAmmoInfoPanel(QVItem item) => AmmoInfoPanel.Open(item, UpdateAmmoCraftingMenu);

    public void DeleteItem(int index)
    {
        if (Entity.OrNone() is { } room && validItems?.ElementAtOrDefault(index) is QVMainItem item)
            OpenEjectionMenu(room, item);
    }

    public static void OpenEjectionMenu(RoomMainEntity roomEntity, QVMainItem item) =>
        AmmoEjectionMenuPanel.Open(roomEntity, item,
            static () => singletonObject.OrNone()?.Get<AmmoCraftingMenuPanel>()?.UpdateAmmoCraftingMenu());

    public void CharacterAbilityInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (androidQVCharacter?.CharacterDesign is not { SpecialAbilityType: not SpecialAbilityType.None } design)
        {
            AlertController.ShowAlert("Ability".Translate(), "This crew has no special abilities.".Translate());
            return;
        }
        AlertController.ShowAlert(design.SpecialAbilityType.ToNameString(), SharedManager.GetAbilityDescriptionString(
            design.SpecialAbilityType, false, androidQVCharacter.currentStats.ABL),
            sprite: SpriteDesign.ByKey(CharacterManager.AbilitySpriteKeyFromEnum(design.SpecialAbilityType)));
    }

    public void ShowSkinsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        OpenSkinsPanel();
    }

    public void OpenSkinsPanel()
    {
        AmmoInfoSkinPanel.selectAction = CloseMenu;
        ShowPage(skinPanel.Object);
    }

    public void CloseSkinsPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowPage(ammoCraftingMenuAndroidInfoPanel);
    }

    private void ShowAndroid(ItemDesign item, CharacterDesign design)
    {
        androidQVCharacter = new QVCharacter
        {
            CharacterDesignId = design.CharacterDesignId, CharacterName = design.CharacterDesignName,
            Level = design.MaxCharacterLevel
        };
        androidQVCharacter.InitializeCharacter();
        androidSpriteContainer.DestroyChildren();
        CharacterManager.Instance.CreateNonStandardCrew(null, androidSpriteContainer, androidQVCharacter, null, false)
            .Get<CharacterUIEntity>()?.StandStill();
        androidNameText.Text = design.CharacterDesignName;
        androidDescriptionText.Text = design.CharacterDesignDescription;
        androidLevelText.Text = "Level".Translate().WithValue(string.Create(CultureInfo.InvariantCulture,
            $"{androidQVCharacter.Level}/{CharacterManager.MAX_CHARACTER_LEVEL}"));
        androidProfileImage.SetImageSprite(design.ProfileSprite);
        ShowBadges(design.Rarity);
        var ability = design.SpecialAbilityType;
        androidAbilityText.Text = ability.ToNameString();
        androidAbilityIcon.Object.Active = ability != SpecialAbilityType.None;
        androidAbilityIcon.SetImageSprite(SpriteDesign.ByKey(CharacterManager.AbilitySpriteKeyFromEnum(ability)));
        ShowStats(AndroidStats.Of(item, androidQVCharacter));
        ShowPage(ammoCraftingMenuAndroidInfoPanel);
        skinPanel.InitializeSkinsPanel(skinButton);
    }

    private void ShowStats(IEnumerable<(string Icon, Stat Stat)> stats)
    {
        androidStatsPanel.DestroyChildren();
        var lines = new List<AttributeMenuItem>();
        foreach (var (icon, stat) in stats)
        {
            var line = androidStat.Make<AttributeMenuItem>(androidStatsPanel);
            line.Show(stat);
            if (icon.Length > 0) line.extraIcon.SetImageSprite(SpriteManager.GetSpriteByKey(icon));
            else if (line.extraIcon.OrNone()?.Get<Image>() is { } sign)
                sign.Sprite = Sprites.Current.Find("icon.refresh");
            lines.Add(line);
        }
        AttributeMenuItem.Align(lines);
    }

    private void ShowBadges(Rarity rarity)
    {
        var (key, count) = rarity switch
        {
            Rarity.Legendary => ("LegendaryCharactersBadge", 1),
            Rarity.Special => ("CharacterRarityLevelIcon_2", 1),
            _ => ("CharacterRarityLevelIcon", (int)rarity + 1),
        };
        androidBadgeContainer.DestroyChildren();
        for (var i = 0; i < count; i++)
            androidBadge.Make(androidBadgeContainer).SetImageSprite(SpriteDesign.ByKey(key));
    }
}
