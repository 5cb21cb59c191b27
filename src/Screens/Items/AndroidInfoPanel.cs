/*
 * Fills a menu page about an android from its item design and character design. Show builds a
 * QVCharacter that exists just for this page, then draws the figure, texts, badges and ability
 * from it and passes it to AndroidStats.Of for the stat lines. The character stays in a field,
 * because a later click on the ability button reads its design and ability value again. Show can
 * run repeatedly, so the containers are emptied before they are refilled.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An android that a room can build: the page of <see cref="AmmoCraftingMenuPanel"/> about it.</summary>
public sealed class AndroidInfoPanel : Component
{
    /// <summary>The android as it would come aboard, at its highest level.</summary>
    private QVCharacter? androidQVCharacter;

    public SceneObject androidSpriteContainer = null!, androidBadgeContainer = null!, androidStatsPanel = null!;
    public SceneObject skinButton = null!;
    public Label androidNameText = null!, androidDescriptionText = null!, androidLevelText = null!,
        androidAbilityText = null!;
    public Image androidProfileImage = null!, androidAbilityIcon = null!;
    public Template androidBadge = null!, androidStat = null!;

    public void Show(ItemDesign item, CharacterDesign design)
    {
        androidQVCharacter = new QVCharacter
        {
            CharacterDesignId = design.CharacterDesignId, CharacterName = design.CharacterDesignName,
            Level = design.MaxCharacterLevel
        };
        // Runs once the design id and level are set, and before the figure and the stats are made
        // from this character.
        androidQVCharacter.InitializeCharacter();
        androidSpriteContainer.DestroyChildren();
        CharacterManager.Instance.CreateFigure(androidSpriteContainer, androidQVCharacter).StandStill();
        androidNameText.Text = design.CharacterDesignName;
        androidDescriptionText.Text = design.CharacterDesignDescription;
        // The first number is the design's own top level, the second the general limit: a design
        // that ends at 30 under a limit of 40 reads 30/40.
        androidLevelText.Text = "Level".Translate().WithValue(string.Create(CultureInfo.InvariantCulture,
            $"{androidQVCharacter.Level}/{CharacterManager.MAX_CHARACTER_LEVEL}"));
        androidProfileImage.SetImageSprite(design.ProfileSprite);
        ShowBadges(design.Rarity);
        var ability = design.SpecialAbilityType;
        androidAbilityText.Text = ability.ToNameString();
        // Without an ability the icon is hidden, while the text still shows the name of None.
        androidAbilityIcon.Object.Active = ability != SpecialAbilityType.None;
        androidAbilityIcon.SetImageSprite(SpriteDesign.ByKey(CharacterManager.AbilitySpriteKeyFromEnum(ability)));
        ShowStats(AndroidStats.Of(item, androidQVCharacter));
    }

    public void CharacterAbilityInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // One pattern covers three cases: Show hasn't run, the character has no design, or its
        // ability is None. Past it, both the design and the character are known to exist.
        if (androidQVCharacter?.CharacterDesign is not { SpecialAbilityType: not SpecialAbilityType.None } design)
        {
            AlertController.ShowAlert("Ability".Translate(), "This crew has no special abilities.".Translate());
            return;
        }
        AlertController.ShowAlert(design.SpecialAbilityType.ToNameString(), SharedManager.GetAbilityDescriptionString(
            design.SpecialAbilityType, adventure: false, androidQVCharacter.currentStats.ABL),
            sprite: SpriteDesign.ByKey(CharacterManager.AbilitySpriteKeyFromEnum(design.SpecialAbilityType)));
    }

    private void ShowStats(IEnumerable<(string Icon, Stat Stat)> stats)
    {
        androidStatsPanel.DestroyChildren();
        var lines = new List<AttributeMenuItem>();
        foreach (var (icon, stat) in stats)
        {
            var line = androidStat.Make<AttributeMenuItem>(androidStatsPanel);
            line.Show(stat);
            // The game's sprites have no icon for the reload speed, but the display has one.
            if (icon.Length > 0) line.extraIcon.SetImageSprite(SpriteManager.GetSpriteByKey(icon));
            else if (line.extraIcon.OrNull()?.Get<Image>() is { } sign)
                sign.Sprite = Sprites.Current.Find("icon.refresh");
            lines.Add(line);
        }
        // Needs the whole list, so it waits until the last line is made.
        AttributeMenuItem.Align(lines);
    }

    private void ShowBadges(Rarity rarity)
    {
        // Legendary and Special get a single badge of their own. Other rarities repeat the common
        // badge once more than their number, so a rarity numbered 2 shows three.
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
