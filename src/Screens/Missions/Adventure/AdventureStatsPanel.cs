using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What one figure can do in a fight, with what abilities have changed in colour.</summary>
public sealed class AdventureStatsPanel : Component
{
    private const double Frames = 80;
    private const string Unknown = "???";

    public Image portrait = null!;
    public Label nameText = null!;
    public Label levelText = null!;
    public Label hpText = null!;
    public Image healthBar = null!;
    public Label damageText = null!;
    public Label resistanceText = null!;
    public Label abilityText = null!;
    public Label abilityPowerText = null!;
    public Label speedText = null!;

    /// <summary>The one shown last.</summary>
    [NotCopied] public QVCharacter? QVCharacter { get; private set; }

    /// <param name="figure">None for a figure that is still unknown.</param>
    public void UpdatePanel(CharacterAdventureEntity? figure, bool battleStarted)
    {
        if (figure == null)
        {
            portrait.SetImageSprite(SpriteDesign.ByKey("ProfileDefault"));
            nameText.Text = Unknown;
            levelText.Text = "?";
            healthBar.Fill = 1;
            foreach (var (label, name) in new[]
                {
                    (hpText, "HP"), (damageText, "Damage"), (resistanceText, "Dmg. Resist"), (abilityText, "Ability"),
                    (abilityPowerText, "Ability Power"), (speedText, "Speed")
                })
                label.Text = Line(name, Unknown);
            return;
        }
        var (crew, stats) = (figure.Character, figure.Character.currentStats);
        QVCharacter = crew;
        portrait.SetImageSprite(crew.ProfileSprite);
        nameText.Text = crew.ShownName;
        levelText.Text = crew.Level.ToString(Culture);
        var hp = battleStarted ? figure.Hp : figure.MaxHp;
        hpText.Text = Line("HP", string.Create(Culture, $"{hp / 100:0.##}/{figure.MaxHp / 100:0.#}"));
        healthBar.Fill = (float)(hp / Math.Max(1, figure.MaxHp));
        damageText.Text = Line("Damage", Number(stats.ATK) + Change(stats.ATK * (figure.damageDealtModifier - 1)));
        resistanceText.Text = Line("Dmg. Resist", figure.damageReceivedModifier == 1
            ? "0%"
            : string.Create(Culture,
                $"<color={(figure.damageReceivedModifier > 1 ? "grey>-" : "lime>")}{Math.Abs(1 - figure.damageReceivedModifier) * 100:0.0}%</color>"));
        var ability = crew.CharacterDesign?.SpecialAbilityType ?? SpecialAbilityType.None;
        var abilityName = CharacterManager.specialAbilityNames[(int)ability].Translate();
        // "None" alone wouldn't say what there is none of.
        abilityText.Text = ability == SpecialAbilityType.None ? Line("Ability", abilityName) : abilityName;
        var isShared = ability is SpecialAbilityType.DamageToSameRoomCharacters
            or SpecialAbilityType.HealSameRoomCharacters or SpecialAbilityType.XmasExplosion
            or SpecialAbilityType.SelfDestruct;
        abilityPowerText.Text = Line("Ability Power", Number(isShared ? stats.ABL / 2 : stats.ABL));
        var speed = figure.CharacterSpeed;
        speedText.Text = Line("Speed",
            Number(speed) + Change(Frames / (Frames / (speed * figure.speedModifier) + figure.frameModifier) - speed));
    }

    public void Deactivate()
    {
        QVCharacter = null;
        Object.Active = false;
    }

    private static CultureInfo Culture => LocalizationStringExtension.NumberCulture;

    private static string Line(string name, string value) => name.Translate().WithValue(value);

    private static string Number(double value) => value.ToString("0.##", Culture);

    private static string Change(double by) => Math.Abs(by) < 0.005
        ? ""
        : string.Create(Culture, $"<color={(by > 0 ? "lime> +" : "grey> -")}{Math.Abs(by):0.00}</color>");
}
