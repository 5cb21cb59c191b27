/*
 * Keeps the column of counters in step with the player's ship and account. OnCreated subscribes
 * UpdateUI to the shared Refreshed signal, OnStart sets the icons and fills the rows once, and
 * from then on UpdateAllResourcePanels refreshes every subscribed panel until OnDestroyed removes
 * it. UpdateUI reads the amounts afresh each time and passes them to the rows, so whoever changes
 * an amount has to raise the signal for it to show.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The column of counters for what the player owns. Tapping one opens a menu beside it.</summary>
public sealed partial class ResourcePanel : Component
{
    public delegate void UpdateResourcePanel();

    /// <summary>
    /// One signal per SessionValue, shared by all panels; a panel is the key to its own
    /// subscription, which is how OnDestroyed finds it.
    /// </summary>
    internal static readonly SessionValue<Signal> Refreshed = new(static () => new Signal());
    private static readonly Color Full = Color.Of(255, 184, 48);

    public Image frame = null!;
    public ResourceRow vorazirPanel = null!;
    public ResourceRow supplyPanel = null!;
    public ResourceRow crewPanel = null!;
    public ResourceRow mineralPanel = null!;
    public ResourceRow gasPanel = null!;
    public ResourceRow itemStoragePanel = null!;

    public SceneObject vorazirIcon => vorazirPanel.icon.Object;

    private static QVMainShip? Ship => ShipManager.Instance.PlayerShip;

    /// <summary>Every live counter shows the current amounts.</summary>
    public static void UpdateAllResourcePanels() => Refreshed.Value.Raise();

    /// <summary>
    /// Without a player ship the rows keep what they showed last. A station login swaps the mineral
    /// and gas counters for the supply counter.
    /// </summary>
    public void UpdateUI()
    {
        if (Ship is not { } ship) return;
        var starbase = UserManager.stationLogin;
        var (crew, items) = (ship.TotalOwnedCrewOnShip, ship.TotalItemSpaceUsed);
        vorazirPanel.Show(Short(UserManager.Vorazir), filled: null);
        crewPanel.Show(string.Create(CultureInfo.InvariantCulture, $"{crew}/{ship.CrewCapacity}"),
            Share(crew, ship.CrewCapacity), crew >= ship.CrewCapacity ? Full : null);
        supplyPanel.Object.Active = starbase;
        if (starbase)
            supplyPanel.Show(Short(UserManager.Supplies),
                Share(Math.Min(UserManager.Supplies, ship.SupplyCapacity), ship.SupplyCapacity));
        // The shown amount is capped but the test for a full store uses the real total: 1200 of
        // 1000 reads as 1000, with a full bar and the Full colour.
        ShowCounter(mineralPanel, isUsed: !starbase, Math.Min(ship.TotalMinerals, ship.MineralCapacity),
            ship.MineralCapacity, isFull: ship.TotalMinerals >= ship.MineralCapacity);
        ShowCounter(gasPanel, isUsed: !starbase, Math.Min(ship.TotalGas, ship.GasCapacity),
            ship.GasCapacity, isFull: ship.TotalGas >= ship.GasCapacity);
        ShowCounter(itemStoragePanel, isUsed: true, items, ship.ItemCapacity, isFull: items >= ship.ItemCapacity);
    }

    /// <summary>Hidden while the ship is painted.</summary>
    public void SetFrameUIState(bool show)
    {
        var group = Object.GetOrAdd<OpacityGroup>();
        // Input is switched at once, even when no fade runs; only the opacity takes half a second.
        group.CatchesPointer = show;
        group.Interactable = show;
        if (Object.ActiveInScene) group.FadeTo(show ? 1 : 0, seconds: 0.5);
    }

    public void SetFrameSprite(Sprite sprite)
    {
        frame.Sprite = sprite;
        frame.Kind = ImageKind.Sliced;
    }

    protected override void OnCreated() => Refreshed.Value.Add(this, UpdateUI);

    protected override void OnStart()
    {
        vorazirPanel.icon.SetImageSprite(SpriteDesign.ByKey(UserManager.stationLogin ? "iconCash2" : "iconCash"),
            nativeSize: false);
        supplyPanel.icon.SetImageSprite(SpriteDesign.ByKey("Supply_Icon"), nativeSize: false);
        mineralPanel.icon.SetImageSprite(SpriteDesign.ByKey("iconMineral"), nativeSize: false);
        gasPanel.icon.SetImageSprite(SpriteDesign.ByKey("iconFuel"), nativeSize: false);
        crewPanel.icon.SetImageSprite(SpriteDesign.ByKey("iconCrew"), nativeSize: false);
        itemStoragePanel.icon.SetImageSprite(SpriteDesign.ByKey("itemIcon"), nativeSize: false);
        UpdateUI();
    }

    protected override void OnDestroyed() => Refreshed.Value.RemoveFor(this);

    private static void ShowCounter(ResourceRow row, bool isUsed, int amount, int capacity, bool isFull)
    {
        // A capacity of zero hides the counter altogether, so Show runs only for rows with a
        // store.
        row.Object.Active = isUsed && capacity > 0;
        if (row.Object.Active) row.Show(Short(amount), Share(amount, capacity), isFull ? Full : null);
    }

    private static string Short(int amount) => amount.ToFormattedString(roundUp: false);
    /// <summary>
    /// The cast comes before the division, or 250 of 1000 would give 0 instead of 0.25. A capacity
    /// of zero or less counts as empty.
    /// </summary>
    private static float Share(int amount, int capacity) => capacity > 0 ? (float)amount / capacity : 0;
}
