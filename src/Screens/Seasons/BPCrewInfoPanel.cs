/*
 * Shows what a crew design can do before the player owns that crew. Fill recruits a character from
 * the design just to read its stats, sets the texts, colours and pictures from the design itself,
 * and passes the character to UpdateStatsPanel, which adds a row for each stat. Fill has to run
 * before the ability button is tapped, because that handler reads the stored design and the
 * ability name that Fill put on the label.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Describes crew that could join: what it can do now, and at the highest level.</summary>
public sealed class BPCrewInfoPanel : MenuPanel
{
    private const int MaxSize = 82;

    private CharacterDesign characterDesign = null!;

    public SceneObject crewDisplayPanel = null!;

    /// <summary>The place for a portrait. Crew that has one stands beside it.</summary>
    public SceneObject spritePanel = null!;
    public SceneObject besidePortrait = null!;
    public Image profileImage = null!;
    public Image profileFrame = null!;
    public UIGradientBasic frameGradient = null!;
    public Label descriptionText = null!;
    public RarityStars rarityIconsPanel = null!;
    public Image abilityIcon = null!;
    public Label abilityText = null!;
    public SceneObject crewStatsPanel = null!;
    public Template statRow = null!;
    public BPActionButton actionButton = null!;

    public void Fill(CharacterDesign design, Action? action, string actionText, string actionDescription)
    {
        characterDesign = design;
        var crew = QVCharacter.Recruit(design);
        titleText.Text = design.CharacterDesignName;
        titleText.Color = design.Rarity.RarityColor();
        descriptionText.Text = design.CharacterDesignDescription;
        profileFrame.Color = design.Rarity.RarityColor();
        frameGradient.Show(design.Rarity);
        // Set before the crew is created below, which reads this flag to choose its parent: beside
        // the portrait if there is one, otherwise the plain display panel.
        spritePanel.Active = design.ProfileSprite != null;
        profileImage.ShowLarge(design.ProfileSprite, MaxSize, MaxSize);
        CharacterManager.Instance.CreateMenuUICharacter(design, spritePanel.Active ? besidePortrait : crewDisplayPanel);
        rarityIconsPanel.Show(design.Rarity);
        // The enum's number is the index into the names, so the array must follow the order of the
        // enum. The translated name also becomes the title of the ability alert.
        abilityText.Text = CharacterManager.specialAbilityNames[(int)design.SpecialAbilityType].Translate();
        abilityIcon.SetImageSprite(CharacterManager.SkillSprite(design.SpecialAbilityType));
        UpdateStatsPanel(crew);
        // BPCardUI.ShowRewardInfo passes a null action and empty texts unless the card is locked.
        actionButton.SetActionButton(action, actionText, actionDescription);
    }

    private void UpdateStatsPanel(QVCharacter crew)
    {
        var (now, maxLevel) = (crew.currentStats, CharacterManager.MAX_CHARACTER_LEVEL);
        // Each pair reads as the starting value, then the value at the highest level. Health and
        // ability ask for level 1 explicitly, while the others take the recruit's current value.
        Row("Training_HP_icon", now.HPAtLvl(1), now.HPAtLvl(maxLevel));
        Row("Training_ATK_icon", now.ATK, now.ATKAtLvl(maxLevel));
        Row("Training_REPAIR_icon", now.RPR, now.RPRAtLvl(maxLevel));
        Row("Training_ABILITY_icon", now.ABLAtLvl(1, ignoreLevelReq: true),
            now.ABLAtLvl(maxLevel, ignoreLevelReq: true));
        Row("Training_PILOT_icon", now.PLT, now.PLTAtLvl(maxLevel));
        Row("Training_ENGINE_icon", now.ENG, now.ENGAtLvl(maxLevel));
        Row("Training_SCI_icon", now.SCI, now.SCIAtLvl(maxLevel));
        Row("Training_WEAPON_icon", now.WPN, now.WPNAtLvl(maxLevel));
        // Speeds come from the design and not from the recruit, and show no decimals: 2 and 4 give
        // "2-4".
        Text("RunSpeed_Icon", string.Create(LocalizationStringExtension.NumberCulture,
            $"{characterDesign.WalkingSpeed:0}-{characterDesign.RunSpeed:0}"));
        Text("Training_RST_icon", now.RST.ToString("0.#", LocalizationStringExtension.NumberCulture));
        Text("Training_STA_icon", now.STA.ToString(CultureInfo.InvariantCulture));

        // At most one decimal is shown, and a zero decimal is dropped: 2 and 14.5 become 2 and
        // 14.5, not 2.0 and 14.5.
        void Row(string icon, double first, double last) =>
            Text(icon, string.Create(LocalizationStringExtension.NumberCulture, $"{first:0.#}/{last:0.#}"));

        // Rows appear under the panel in the order of the calls. The template must hold an image
        // and a label below it, since neither lookup is checked for null.
        void Text(string icon, string text)
        {
            var made = statRow.Make(crewStatsPanel);
            made.GetBelow<Image>()!.SetImageSprite(SpriteManager.GetSpriteByKey(icon));
            made.GetBelow<Label>()!.Text = text;
        }
    }

    private void CharacterAbilityInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var ability = characterDesign.SpecialAbilityType;
        if (ability == SpecialAbilityType.None)
            AlertController.ShowAlert("Ability".Translate(), "This crew has no special abilities.".Translate());
        else AlertController.ShowAlert(abilityText.Text,
            characterDesign.GetAbilityDescriptionString(adventure: false, stats: null),
            sprite: CharacterManager.SkillSprite(ability));
    }
}
