/*
 * Fills a gallery of panel parts with samples once, at its start: rooms and items come from the
 * design tables, the other values are fixed. The lists are read by position, so at least six
 * costs, five tiles, three resources, two times and two tall items must be assigned, or the start
 * fails. The two scenarios below each open one template over the canvas.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows all the parts that panels are made of, in all their states.</summary>
public sealed class PanelWidgets : Component
{
    public DetailCard card = null!;
    public StatList stats = null!;
    public CostButton main = null!;
    public List<CostButton> costs = [];
    public List<Tile> tiles = [];
    public List<Slot> slots = [];
    public List<ResourceAmount> resources = [];
    public List<Countdown> times = [];
    public List<AttributeMenuItem> tall = [];

    protected override void OnStart()
    {
        // First throws if no design matches, so the tables need a 2 x 2 room and one of four
        // columns, both with an interior sprite.
        var room = DesignTables.RoomDesigns.All.First(static design =>
            design is { Columns: 2, Rows: 2, InteriorSprite: not null });
        var wide =
            DesignTables.RoomDesigns.All.First(static design => design is { Columns: 4, InteriorSprite: not null });
        // Set part by part and not through the card's Show, so the picture keeps the scale and
        // place it has.
        card.picture.SetImageSprite(room.InteriorSprite);
        card.title.Text = room.RoomName;
        card.sentence.Text = room.RoomDescription;
        card.time.Show(TimeSpan.FromHours(1));
        // IsBetter is given apart from the sign: -0.3 on the reload time is a gain, +1 on the
        // cooldown a loss.
        stats.Show([
            new("Min Lvl", "3", 0.4f, new(IsBetter: true, "+1", 0.6f)), new("Defense", "15", 1),
            new("Reload Time", "4.3s", 0.8f, new(IsBetter: true, "-0.3", 0.85f)),
            new("Cooldown", "8s", 0.6f, new(IsBetter: false, "+1", 0.8f)), new("Man. Type", "Mineral"),
            new("Max Power", "3", 0.3f), new("Capacity", "2160", 0.3f, new(IsBetter: true, "+720", 0.5f))
        ]);
        main.ShowCost(1800.ToMineralObject());
        costs[0].ShowCost(500.ToMineralObject());
        // Only turns the amount red; the button can still be pressed, unlike the MAX one below.
        costs[1].ShowCost(64000.ToMineralObject(), isAffordable: false);
        costs[2].ShowText("FREE");
        costs[3].ShowText("MAX");
        costs[3].Interactable = false;
        costs[4].ShowCost(12.ToVorazirObject());
        costs[5].ShowCost(2000.ToGasObject());

        // Tile 3 gets the wide room, and tile 2 the count 2/2 that goes with its full state below.
        for (var i = 0; i < tiles.Count; i++)
            tiles[i].Show(i == 3 ? wide.InteriorSprite : room.InteriorSprite,
                i == 3 ? wide.RoomShortName : room.RoomShortName, i == 2 ? "2/2" : "1/2");
        tiles[1].IsChosen = true;
        tiles[2].ShowFull(isFull: true);
        tiles[3].ShowLock("Lv4");
        tiles[4].ShowLock("Lv5");

        // There may be fewer items than slots, so the loop counts items; slots left over aren't
        // touched.
        var items =
            DesignTables.ItemDesigns.All.Where(static design => design.ImageSprite != null).Take(slots.Count).ToList();
        for (var i = 0; i < items.Count; i++)
            slots[i].Show(items[i].ImageSprite, items[i].Rarity.RarityColor(), i % 2 == 0 ? "12" : "");

        resources[0].Show(SpriteDesign.ByKey("iconMineral"), 33100, 45000);
        resources[1].Show(SpriteDesign.ByKey("iconFuel"), 45000, 45000);
        resources[2].Show(SpriteDesign.ByKey("iconCash"), 4, needed: 12);
        times[0].Run(SharedManager.CurrentTime().AddSeconds(581));
        // With a length the bar shows: 581 of 1000 seconds are left, so it starts about 42% full.
        // The countdown above has none and shows text only.
        times[1].Run(SharedManager.CurrentTime().AddSeconds(581), TimeSpan.FromSeconds(1000));
        tall[0].Show(new("HP", "5.9/10", 0.6f, new(IsBetter: true, "^0.1", 0.64f)));
        tall[1].Show(new("Attack", "0.5/1.2", 0.4f));
        AttributeMenuItem.Align(tall);
    }
}

public sealed class PanelWidgetsShown : Scenario
{
    public override void Open(SceneObject canvas) => Templates.Current.Get("PanelWidgets").Make(canvas).Fill();
}

/// <summary>
/// Sets no values itself; it only makes the template and lets it fill the canvas.
/// </summary>
public sealed class SceneWidgetsShown : Scenario
{
    public override void Open(SceneObject canvas) => Templates.Current.Get("SceneWidgets").Make(canvas).Fill();
}
