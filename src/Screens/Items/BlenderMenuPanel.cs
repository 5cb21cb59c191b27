/*
 * Ties the two halves of the blender menu together: crew members give DNA points to a room, and
 * the points pay for items. Open stores the room, and ShowMenu then loads the crew, corrects the
 * browsed rarity and draws everything through UpdateLists. Points and capacity aren't kept here
 * but read from the room each time, so a redraw after a server answer shows its current state.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Turns crew into DNA, and DNA into items.</summary>
public sealed partial class BlenderMenuPanel : MenuPanel
{
    public Label totalBlendedText = null!, totalPointsBarText = null!, warningText = null!;
    public SceneObject totalPointsCurrentBar = null!, totalPointsIncrementBar = null!;

    [PerSession] public static partial BlenderMenuPanel? currentInstance { get; set; }

    [PerSession] public static partial QVMainRoom? BlenderQVRoom { get; set; }

    public static void Open(QVMainRoom? room)
    {
        // Set before the menu opens, because ShowMenu and Unlocks read the room from here.
        BlenderQVRoom = room;
        MenuPanelController.Open<BlenderMenuPanel>();
    }

    /// <summary>
    /// Made anew at each read, so methods that need several values keep one copy. Without a room
    /// both points and capacity are 0.
    /// </summary>
    private static BlenderUnlocks Unlocks =>
        new(BlenderQVRoom?.CapacityUsed ?? 0, BlenderQVRoom?.RoomDesign?.Capacity ?? 0);

    /// <summary>What the chosen crew member would give.</summary>
    private int Sacrifice => Chosen is { } member ? BlenderUnlocks.SacrificeOf(RarityOf(member)) : 0;

    protected override void OnCreated()
    {
        currentInstance = this;
        base.OnCreated();
    }

    public override void ShowMenu()
    {
        titleText.Text = BlenderQVRoom?.RoomName ?? "";
        base.ShowMenu();
        // Must come before UpdateCurrentRarityCrews, which filters the list by the rarity that is
        // set here.
        InitializeAvailableCrews(resetRarity: true);
        RefreshPoints();
        UpdateCurrentRarityCrews(index: 0);
    }

    /// <summary>Keeps the browsed rarity among those that are open.</summary>
    public void RefreshPoints()
    {
        var unlocks = Unlocks;
        // If 2 to 4 are open, 5 becomes 4 and 1 becomes 2. When nothing is open, the range is
        // skipped and None is stored.
        currentUnlockRarity = unlocks.Highest == Rarity.None
            ? Rarity.None
            : (Rarity)Math.Clamp((int)currentUnlockRarity, (int)unlocks.Lowest, (int)unlocks.Highest);
    }

    public void UpdatePointsBar()
    {
        var (unlocks, sacrifice) = (Unlocks, Sacrifice);
        var goal = unlocks.GoalAfter(sacrifice);
        totalPointsBarText.Text = $"{unlocks.Points}<color=lime>(+{sacrifice})</color>/{goal}";
        SetBar(totalPointsCurrentBar, unlocks.Points / goal);
        SetBar(totalPointsIncrementBar, (unlocks.Points + sacrifice) / goal);
        // With 90 points, 20 to come and a capacity of 100, 10 would be lost. Zero or less clears
        // the warning.
        var lost = unlocks.Points + sacrifice - unlocks.Capacity;
        warningText.Text = lost > 0
            ? "WARNING: {0} DNA points will be lost from blending this crew as maximum capacity is reached.".Filled(
                lost)
            : "";
    }

    protected override void OnDestroyed()
    {
        currentInstance = null;
        base.OnDestroyed();
    }

    /// <summary>
    /// Scales the width alone; a share of 1.2 is drawn as a full bar.
    /// </summary>
    private static void SetBar(SceneObject bar, double share) =>
        bar.LocalScale = bar.LocalScale with { X = (float)Math.Clamp(share, 0, 1) };
    /// <summary>
    /// A member without a design counts as Common, in the filter as well as in the points.
    /// </summary>
    private static Rarity RarityOf(QVCharacter member) => member.CharacterDesign?.Rarity ?? Rarity.Common;

    private void UpdateLists()
    {
        // Goes first because it brings the selected index into range; the points bar and the next
        // unlock then read the chosen member through Sacrifice.
        UpdateCrewSelectionPanel();
        UpdatePointsBar();
        UpdateCurrentUnlockedItemsPanel();
        UpdateNextUnlockedItemsPanel();
    }
}
