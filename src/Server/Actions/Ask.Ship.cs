using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The player's ship, and the same call seen from another player.</summary>
internal sealed partial class Ask
{
    private QVMainShip? ship;
    private bool hasRead;
    private readonly Dictionary<int, Ask> others = [];

    /// <summary>
    /// The player's ship with everything aboard, as it is now: whatever was due has happened. A call has only one, so
    /// change and save its own rooms, crew and items, each by itself; saving the ship saves only its own values.
    /// </summary>
    public QVMainShip Ship => ShipOrNull ?? throw new Refusal("You have no ship yet.");

    public QVMainShip? ShipOrNull => hasRead ? ship : ReadShip();

    /// <summary>Lets everything happen that was due aboard. Refuses a player without a ship.</summary>
    public void DoWhatIsDue() => _ = Ship;

    /// <summary>Lets everything happen that was due aboard, if the player has a ship.</summary>
    public void DoWhatIsDueIfAny() => _ = ShipOrNull;

    /// <summary>This call has looked at the ship.</summary>
    public bool HasSeenShip => ship != null;

    /// <summary>The player's research, found by its design.</summary>
    public List<QVResearch> Researches => field ??= World.All<QVResearch>(PlayerId);

    /// <summary>The same call, seen from another player: with their ship, research and prices.</summary>
    public Ask Of(int owner)
    {
        if (owner == PlayerId) return this;
        if (others.TryGetValue(owner, out var known)) return known;
        var other = new Ask(World, fields, Random, Options, channels) { Pushed = Pushed, PlayerId = owner };
        others.Add(owner, other);
        return other;
    }

    /// <summary>
    /// Reads the ship from the world. What was saved as text since the last reading is seen only then.
    /// </summary>
    public QVMainShip? ReadShip()
    {
        hasRead = true;
        ship = World.Whole<QVMainShip>(PlayerId);
        if (ship == null) return null;
        ship.ReadMask();
        ship.InitializeRoomModules();
        ship.InitializeCharacterItems();
        return RunAs(() =>
        {
            Due.Settle(this);
            return ship;
        });
    }

    /// <summary>Runs code during which records ask about this player, whichever player has called.</summary>
    public T RunAs<T>(Func<T> work)
    {
        var before = CurrentPlayer.Instance;
        CurrentPlayer.Instance = new Asker(this);
        try
        {
            return work();
        }
        finally
        {
            CurrentPlayer.Instance = before;
        }
    }
}
