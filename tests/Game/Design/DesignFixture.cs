using Quorvane.Kit;

namespace Quorvane.Game.Tests;

/// <summary>A game with its own date, player and tables.</summary>
public abstract class DesignFixture : IDisposable
{
    protected static readonly DateTime Monday = new(2026, 3, 2);

    protected TestGame Game { get; } = new();
    protected Visitor Player { get; } = new();

    protected DesignFixture() => CurrentPlayer.Instance = Player;

    /// <summary>Fills a table. Filling it again replaces its records.</summary>
    protected static void Set<T>(Func<T, int> id, params T[] designs) where T : class =>
        Designs.Current.Add(wanted => designs.FirstOrDefault(d => id(d) == wanted), () => designs);

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected sealed class Visitor : CurrentPlayer
    {
        public int Level { get; set; } = 5;
        public bool AtStarbase { get; set; }
        public int Grace { get; set; }
        public int Owned { get; set; }

        public List<QVItem> Items { get; } = [];

        public QVShip? OwnShip { get; set; }

        public override QVShip? Ship => OwnShip;
        public override int ShipLevel => Level;
        public override bool IsAtStarbase => AtStarbase;
        public override int TaskGracePeriod => Grace;
        public override QVUser User { get; } = new();
        public override QVItem? Item(int itemDesignId) => Items.Find(i => i.ItemDesignId == itemDesignId);
        public override bool OwnsFewer(CurrencyType kind, int designId, int limit) => Owned < limit;
    }
}
