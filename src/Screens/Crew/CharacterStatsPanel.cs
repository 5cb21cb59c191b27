/*
 * Shows a small summary of a crew member or of a kind of crew, and keeps it over the figure as
 * that walks. Show fills the texts once and remembers the figure; OnFrame then moves the panel on
 * each frame while the figure and a camera exist. ShowDesign can also be called on its own, and
 * then no figure is followed. All numbers pass through Line or Range, which give them the same
 * format.
 */
using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The small panel over a crew member: name, level and numbers, with the way to its profile.</summary>
public sealed class CharacterStatsPanel : Component, ICrewStatsPanel
{
    /// <summary>Corners of the place that the home display leaves free.</summary>
    private static readonly Vector2 LowerLeft = new(0.145f, 0.02f), UpperRight = new(0.79f, 0.895f);

    /// <summary>
    /// The template's place relative to its parent, read once at creation. OnFrame starts from it
    /// each time.
    /// </summary>
    private Vector2 aboveHead;
    private CharacterEntity? characterEntity;
    private Action? closeAction;

    public Label nameText = null!;
    public RarityStars rarityPanel = null!;
    public Image collectionIcon = null!;
    public Label levelText = null!;
    public Label abilityText = null!;
    public Label leftText = null!;
    public Label rightText = null!;
    public Image profileSign = null!;

    public void Show(CharacterEntity entity, Action close)
    {
        characterEntity = entity;
        closeAction = close;
        var crew = entity.Character;
        var stats = entity.Character.currentStats;
        profileSign.SetImageSprite(SpriteManager.GetSpriteByKey(
            crew is QVMainCharacter { CanLevelUp: true } ? "characterLevelUpSign" : "infoMissileInfoButton"));
        // A record without a name stands for a kind of crew.
        if (crew.CharacterName.Length == 0 && crew.CharacterDesign is { } design)
        {
            ShowDesign(design);
            return;
        }
        ShowHead(crew.ShownName, crew.CharacterDesign);
        // Strings and numbers both go through Line, so a level can be given as a number here and
        // as a ready-made pair in ShowDesign.
        levelText.Text = Line("LVL", crew.Level);
        // The highest HP is given in hundredths.
        leftText.Text = Lines(("HP", crew.MaxHp / 100), ("ATK", stats.ATK), ("RPR", stats.RPR), ("ABL", stats.ABL),
            ("STA", stats.STA), ("RST", stats.RST));
        rightText.Text = Lines(("PLT", stats.PLT), ("SCI", stats.SCI), ("ENG", stats.ENG), ("WPN", stats.WPN),
            ("SPD", Speeds(crew.CharacterDesign)));
    }

    /// <summary>Shows what a kind of crew can do, from the first level to the last.</summary>
    public void ShowDesign(CharacterDesign design)
    {
        ShowHead(design.CharacterDesignName, design);
        levelText.Text = Line("LVL", $"1/{design.MaxCharacterLevel}");
        // Each pair gives the first level's value and the last one's. The design's HP is written
        // as it stands, without the division by 100 that Show uses for MaxHp.
        leftText.Text = Lines(("HP", $"{design.Hp}/{design.FinalHp}"),
            ("ATK", Range(design.Attack, design.FinalAttack)), ("RPR", Range(design.Repair, design.FinalRepair)),
            ("ABL", $"{design.SpecialAbilityArgument}/{design.SpecialAbilityFinalArgument}"), ("STA", 0),
            ("RST", design.FireResistance));
        rightText.Text = Lines(("PLT", Range(design.Pilot, design.FinalPilot)),
            ("SCI", Range(design.Science, design.FinalScience)), ("ENG", Range(design.Engine, design.FinalEngine)),
            ("WPN", Range(design.Weapon, design.FinalWeapon)), ("SPD", Speeds(design)));
    }

    private void ProfileButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The figure may have left while the panel was open; then the click only makes its sound.
        if (characterEntity.OrNull() is { } entity) CharacterMenuPanel.Open(entity.Object);
    }

    private void ClosePanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        closeAction?.Invoke();
    }

    protected override void OnCreated() => aboveHead = Object.AnchoredPosition;

    /// <summary>Keeps the panel above the walking figure's head, but within the window.</summary>
    protected override void OnFrame()
    {
        // Without a figure the panel stands on a card, in a place of its own.
        if (!characterEntity.IsAlive() || Camera.Main.OrNull() is not { } camera) return;
        // Last frame's shift is undone first. Otherwise the shifts would add up, and the panel
        // would not return to its place over the head.
        Object.AnchoredPosition = aboveHead;
        var own = Object.Rect;
        var window = Screen.Current.Size;
        var low = camera.ToScreen(Object.ToWorldPoint(new(own.X, own.Y, 0)));
        var high = camera.ToScreen(Object.ToWorldPoint(new(own.XMax, own.YMax, 0)));
        // With a window 1000 wide, the free place runs from 145 to 790. A panel from 100 to 300
        // moves right by 45, and one from 650 to 850 moves left by 60. Inside the limits both
        // terms are zero. A panel too wide for the place gets both shifts at once.
        var seen =
            low + Vector2.Max(LowerLeft * window - low, default) + Vector2.Min(UpperRight * window - high, default);
        // Both points are taken at the panel's own depth, so their difference is just the shift in
        // the world.
        Object.Position += camera.ToWorld(seen, Object.Position.Z) - camera.ToWorld(low, Object.Position.Z);
    }

    private void ShowHead(string name, CharacterDesign? design)
    {
        nameText.Text = name;
        // Without a design the name gets the colour of common crew, while the stars are given no
        // rarity at all.
        nameText.Color = (design?.Rarity ?? Rarity.Common).RarityColor();
        rarityPanel.Show(design?.Rarity ?? Rarity.None);
        var collection = design?.CollectionDesign;
        collectionIcon.Object.Active = collection != null;
        collectionIcon.SetImageSprite(collection?.IconSprite);
        abilityText.Text = Line("Ability", (design?.SpecialAbilityType ?? SpecialAbilityType.None).ToNameString());
    }

    private static string Lines(params ReadOnlySpan<(string Key, object Value)> rows)
    {
        var lines = new List<string>();
        foreach (var (key, value) in rows) lines.Add(Line(key, value));
        return string.Join('\n', lines);
    }

    /// <summary>
    /// At most two decimals are written, so 3.456 becomes 3.46 and 3.0 becomes 3. The format has no
    /// effect on a string, so pairs such as "1/40" come through unchanged.
    /// </summary>
    private static string Line(string key, object value) =>
        key.Translate().WithValue(string.Format(LocalizationStringExtension.NumberCulture, "{0:0.##}", value));
    /// <summary>
    /// Without a design both speeds are empty and only the hyphen is left.
    /// </summary>
    private static string Speeds(CharacterDesign? design) =>
        string.Create(CultureInfo.InvariantCulture, $"{design?.WalkingSpeed}-{design?.RunSpeed}");
    private static string Range(double first, double last) =>
        string.Create(LocalizationStringExtension.NumberCulture, $"{first:0.##}/{last:0.##}");
}
