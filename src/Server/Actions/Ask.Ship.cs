using Quorvane.Game;

namespace Quorvane.Server;

internal sealed partial class Ask
{
    private QVMainShip? ship;
    private bool hasRead;

    /// <summary>
    /// The player's ship with all that is aboard, as it is now: what was due has happened. A call has one, so change and save its
    /// own rooms, crew and items, each by itself; saving the ship keeps only its own values.
    /// </summary>
    public QVMainShip Ship => ShipOrNone ?? throw new Refusal("You have no ship yet.");

    public QVMainShip? ShipOrNone
    {
        get
        {
            if (hasRead) return ship;
            hasRead = true;
            ship = World.Whole<QVMainShip>(PlayerId);
            if (ship == null) return null;
            ship.ReadMask();
            ship.InitializeRoomModules();
            ship.InitializeCharacterItems();
            var before = CurrentPlayer.Instance;
            CurrentPlayer.Instance = new Asker(this);
            Due.Settle(this);
            CurrentPlayer.Instance = before;
            return ship;
        }
    }

    /// <summary>The player's research, found by its design.</summary>
    public List<QVResearch> Researches => field ??= World.All<QVResearch>(PlayerId);

    /// <summary>The same call, seen from another player: with their ship, research and prices.</summary>
    public Ask Of(int owner)
    {
        if (owner == PlayerId) return this;
        var other = new Ask(World, fields, Random, Options, channels) { Pushed = Pushed, PlayerId = owner };
        return other;
    }

    /// <summary>A ship that was chosen just now.</summary>
    public void TakeShip() => hasRead = false;
}
