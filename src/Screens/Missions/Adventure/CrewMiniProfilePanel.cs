/*
 * Fills a small profile card for one figure and makes it visible. The isKnown switch runs through
 * all of it: for an unknown figure the portrait, name, level and ability become placeholders, and
 * the local function Line keeps the captions of the other values but replaces the numbers.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Describes a figure before the fight. It says nothing about an enemy that wasn't scanned.</summary>
public sealed class CrewMiniProfilePanel : Component
{
    private const string Unknown = "???";

    public Image portrait = null!;
    public Label nameText = null!;
    public Label levelText = null!;
    public Label abilityText = null!;
    public Label hpText = null!;

    /// <summary>ATK, RPR, ABL, STA, PLT, SCI, ENG, WPN, SPD.</summary>
    public List<Label> values = [];

    public void Show(CharacterAdventureEntity figure, bool isKnown)
    {
        Object.Active = true;
        var crew = figure.Character;
        var stats = figure.Character.currentStats;
        var culture = LocalizationStringExtension.NumberCulture;
        portrait.SetImageSprite(isKnown ? crew.ProfileSprite : SpriteDesign.ByKey("ProfileDefault"));
        nameText.Text = isKnown ? crew.ShownName : Unknown;
        levelText.Text = isKnown ? crew.Level.ToString(culture) : "??";
        var ability = crew.CharacterDesign?.SpecialAbilityType ?? SpecialAbilityType.None;
        // For an unknown figure even the caption is left out, unlike the lines below.
        abilityText.Text =
            isKnown ? Line("Ability", CharacterManager.specialAbilityNames[(int)ability].Translate()) : Unknown;
        // No damage has been done yet, so the maximum stands on both sides: 1250 reads
        // "12.5/12.5".
        hpText.Text = Line("HP", string.Create(culture, $"{figure.MaxHp / 100:0.#}/{figure.MaxHp / 100:0.#}"));
        (string Name, double Value)[] all =
        [
            ("ATK", stats.ATK), ("RPR", stats.RPR), ("ABL", stats.ABL), ("STA", stats.STA), ("PLT", stats.PLT),
            ("SCI", stats.SCI), ("ENG", stats.ENG), ("WPN", stats.WPN), ("SPD", figure.CharacterSpeed),
        ];
        // Labels and values are paired by position, so the third label shows ABL. Zip stops at the
        // shorter list: a missing label drops its value without an error, and a changed order
        // mixes them up.
        foreach (var (label, (name, value)) in values.Zip(all))
            label.Text = Line(name, value.ToString("0.##", culture));

        string Line(string name, string value) => name.Translate().WithValue(isKnown ? value : Unknown);
    }
}
