/*
 * Fills a card with the fighting values of one figure. UpdatePanel shows placeholders for null;
 * otherwise it reads the character's stats and works in the modifiers that the figure has at the
 * moment. The helpers at the end turn numbers into text, with lime for a change in the figure's
 * favour and grey for one against it. Deactivate empties the card and hides it.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What one figure can do in a fight; values that abilities have changed are coloured.</summary>
public sealed class AdventureStatsPanel : Component
{
    /// <summary>
    /// Length of a turn at speed 1, in frames. A higher speed divides it: speed 2 gives 40.
    /// </summary>
    private const double FramesAtSpeed1 = 80;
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

    /// <summary>The figure that is shown; null on an empty card.</summary>
    [NotCopied] public QVCharacter? QVCharacter { get; private set; }

    /// <param name="figure">Null for a figure that is still unknown.</param>
    public void UpdatePanel(CharacterAdventureEntity? figure, bool battleStarted)
    {
        if (figure == null)
        {
            portrait.SetImageSprite(SpriteDesign.ByKey("ProfileDefault"));
            nameText.Text = Unknown;
            levelText.Text = "?";
            // A full bar, since the real health is not to be read from it.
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
        // Until the battle has started, full health is shown whatever Hp holds.
        var hp = battleStarted ? figure.Hp : figure.MaxHp;
        // Health is counted in hundredths of what is shown: 1234 of 2000 reads "12.34/20".
        hpText.Text = Line("HP", string.Create(Culture, $"{hp / 100:0.##}/{figure.MaxHp / 100:0.#}"));
        // The lower limit of 1 prevents a division by zero for a figure without maximum health.
        healthBar.Fill = (float)(hp / Math.Max(1, figure.MaxHp));
        // The base value comes first, then what the modifier adds or takes. An ATK of 4 with a
        // modifier of 1.25 reads "4 +1.00"; with a modifier of 1 nothing follows.
        damageText.Text = Line("Damage", Number(stats.ATK) + Change(stats.ATK * (figure.damageDealtModifier - 1)));
        resistanceText.Text = Line("Dmg. Resist", Resistance(figure.damageReceivedModifier));
        var ability = crew.CharacterDesign?.SpecialAbilityType ?? SpecialAbilityType.None;
        var abilityName = CharacterManager.specialAbilityNames[(int)ability].Translate();
        // "None" alone wouldn't say what there is none of.
        abilityText.Text = ability == SpecialAbilityType.None ? Line("Ability", abilityName) : abilityName;
        // For these abilities the card shows half of ABL, so 10 reads as 5.
        var isShared = ability is SpecialAbilityType.DamageToSameRoomCharacters
            or SpecialAbilityType.HealSameRoomCharacters or SpecialAbilityType.XmasExplosion
            or SpecialAbilityType.SelfDestruct;
        abilityPowerText.Text = Line("Ability Power", Number(isShared ? stats.ABL / 2 : stats.ABL));
        var speed = figure.CharacterSpeed;
        // Two kinds of modifier meet here, one that scales the speed and one that adds frames to
        // the turn. To show both as one change, the frames are converted back into a speed. Speed
        // 2 with 10 extra frames takes 40 + 10 = 50 frames, which is speed 1.6, so "-0.40" follows
        // the 2.
        var framesPerTurn = FramesAtSpeed1 / (speed * figure.speedModifier) + figure.frameModifier;
        speedText.Text = Line("Speed", Number(speed) + Change(FramesAtSpeed1 / framesPerTurn - speed));
    }

    public void Deactivate()
    {
        QVCharacter = null;
        Object.Active = false;
    }

    private static CultureInfo Culture => LocalizationStringExtension.NumberCulture;

    private static string Line(string name, string value) => name.Translate().WithValue(value);

    private static string Number(double value) => value.ToString("0.##", Culture);

    private static string Resistance(double damageReceived)
    {
        // The modifier is the share of damage that gets through, so 1 means no resistance. A value
        // of 0.8 reads "20.0%" in lime, and 1.25 reads "-25.0%" in grey.
        if (damageReceived == 1) return "0%";
        var percent = (Math.Abs(1 - damageReceived) * 100).ToString("0.0", Culture);
        return damageReceived > 1 ? $"<color=grey>-{percent}%</color>" : $"<color=lime>{percent}%</color>";
    }

    private static string Change(double by)
    {
        // Smaller changes would print as 0.00. This also swallows the rounding errors left by the
        // calculation of the speed.
        if (Math.Abs(by) < 0.005) return "";
        var size = Math.Abs(by).ToString("0.00", Culture);
        return by > 0 ? $"<color=lime> +{size}</color>" : $"<color=grey> -{size}</color>";
    }
}
