using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Describes a figure before the fight. It tells nothing of an enemy that wasn't scanned.</summary>
public sealed class CrewMiniProfilePanel : Component
{
    private const string Unknown = "???";

    private static readonly Color Shadow = Color.Of(11, 16, 32);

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
        portrait.SetImageSprite(crew.ProfileSprite);
        portrait.Color = isKnown ? Color.White : Shadow;
        nameText.Text = isKnown ? crew.ShownName : Unknown;
        levelText.Text = $"{"Lv".Translate()} {(isKnown ? crew.Level.ToString(culture) : "??")}";
        abilityText.Text = Line("Ability",
            CharacterManager.specialAbilityNames[(int)(crew.CharacterDesign?.SpecialAbilityType ?? 0)].Translate());
        hpText.Text = Line("HP", string.Create(culture, $"{figure.MaxHp / 100:0.#}/{figure.MaxHp / 100:0.#}"));
        (string Name, double Value)[] all =
        [
            ("ATK", stats.ATK), ("RPR", stats.RPR), ("ABL", stats.ABL), ("STA", stats.STA), ("PLT", stats.PLT),
            ("SCI", stats.SCI), ("ENG", stats.ENG), ("WPN", stats.WPN), ("SPD", figure.CharacterSpeed),
        ];
        foreach (var (label, (name, value)) in values.Zip(all))
            label.Text = Line(name, value.ToString("0.##", culture));

        string Line(string name, string value) => name.Translate().WithValue(isKnown ? value : Unknown);
    }
}
