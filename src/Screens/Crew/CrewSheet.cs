using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A crew member in words and numbers: a sentence, ability, collection and perk, and twelve stats.</summary>
public sealed class CrewSheet : Component
{
    private static readonly Color Trained = new(1, 1, 0);

    private QVCharacter? crew;
    private bool hasSecondSide, showsNextLevel, isInPopup;

    public Label sentence = null!;
    public InfoCard ability = null!;
    public InfoCard collection = null!;
    public InfoCard perk = null!;
    public SceneObject rows = null!;
    public Template row = null!;

    /// <summary>The sign that the sheet has a second side.</summary>
    public SceneObject turnSign = null!;

    /// <summary>
    /// If the next level can be reached, its gains are shown first, and a tap switches to those from training.
    /// </summary>
    /// <param name="isPopup">
    /// In a popup, which is only read, the collection's perk is shown even before enough of its members serve.
    /// </param>
    public void Show(QVCharacter character, bool canLevelUp, bool isPopup = false)
    {
        crew = character;
        hasSecondSide = canLevelUp;
        isInPopup = isPopup;
        turnSign.Active = canLevelUp;
        var design = character.CharacterDesign;
        sentence.Text = design?.CharacterDesignDescription ?? "";
        ability.ShowAbility(character, isPopup);
        var together = design?.CollectionDesign;
        // In a read-only profile the ability's sign is missing if there is no collection.
        ability.icon.Object.Active = !isPopup || together != null;
        // A collection's perk works only once enough of its members are aboard.
        collection.Object.Active = together != null;
        collection.info.CatchesPointer = isPopup;
        perk.Object.Active = together != null && (isPopup || Found?.IsActive == true);
        if (together != null)
        {
            collection.Show(together.IconSprite, together.CollectionName, Color.White);
            perk.Show(together.AbilityIconSprite, together.GetPassiveAbilityName(), Color.White);
        }
        ShowStats(canLevelUp);
    }

    private void StatsDisplayToggleClicked()
    {
        if (!hasSecondSide) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowStats(!showsNextLevel);
    }

    private void ShowStats(bool nextLevel)
    {
        showsNextLevel = nextLevel;
        if (crew == null) return;
        rows.DestroyChildren();
        var lines = new List<AttributeMenuItem>();
        foreach (var (icon, stat) in CrewStats.Of(crew, showsNextLevel))
        {
            var line = row.Make<AttributeMenuItem>(rows);
            line.Show(stat);
            line.extraIcon.SetImageSprite(SpriteManager.GetSpriteByKey(icon));
            if (!showsNextLevel && line.upgradeText.IsAlive()) line.upgradeText.Color = Trained;
            lines.Add(line);
        }
        AttributeMenuItem.Align(lines);
    }

    private ProcessedCharacterCollection? Found =>
        CollectionManager.Instance.GetCharacterCollection(crew?.CharacterDesign?.CollectionDesignId ?? 0, "MainScene");

    private void ExplainAbility()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ExplainAbility(crew, isInPopup);
    }

    /// <param name="isPopup">A popup names the level that the ability needs, even if it has been reached.</param>
    public static void ExplainAbility(QVCharacter? character, bool isPopup = false)
    {
        if (character?.CharacterDesign is not { SpecialAbilityType: not SpecialAbilityType.None } design)
        {
            AlertController.ShowAlert("Ability".Translate(), "This crew has no special abilities.".Translate());
            return;
        }
        var text = design.GetAbilityDescriptionString(adventure: false, character.currentStats);
        if (isPopup || character.Level < CharacterManager.SuperPowerLevel)
            text += $" (<color=red>{"Unlocked at crew Lv.10".Translate()}</color>)";
        AlertController.ShowAlert(design.SpecialAbilityType.ToNameString(), text,
            sprite: CharacterManager.SkillSprite(design.SpecialAbilityType));
    }

    private void ShowPerkInfo()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (crew?.CharacterDesign?.CollectionDesign is not { } design) return;
        var bonus = new CollectionBonus();
        bonus.InitializeCollection(design, Found?.collectionCharactersDesigns.Count ?? 0,
            forceMin: Found?.IsActive != true);
        AlertController.ShowAlert(design.GetPassiveAbilityName(), design.GetPassiveAbilityDescription(bonus),
            sprite: design.AbilityIconSprite);
    }

    /// <summary>In a popup the card's sign explains the collection, and the rest of the card opens its panel.</summary>
    private void ExplainCollection()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (crew?.CharacterDesign?.CollectionDesign is { } design)
            AlertController.ShowAlert(design.CollectionName, design.CollectionDescription, sprite: design.IconSprite);
    }

    private void CharacterCollectionsInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (crew?.CharacterDesign?.CollectionDesign is { } design)
            CollectionDetailPanel.Open(design, includeUnlockedCount: isInPopup);
    }
}
