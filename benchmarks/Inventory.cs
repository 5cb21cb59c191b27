/*
 * Measures how long the equipment tab takes to open and to scroll, with few and with many stacks
 * on the player's ship. Run calls Open three times in one world, and each call builds its own
 * session, game and home scene before it adds the stacks. The many-stack run must stay under a
 * fixed opening time, while its scrolling is judged against the few-stack run, so the speed of the
 * machine counts less there.
 */
using System.Diagnostics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using Quorvane.Window;

namespace Quorvane.Bench;

/// <summary>
/// The items' tab with 3,000 stacks that have just come aboard: open in under
/// 100 ms, and then a frame in which it scrolls costs no more than with 30.
/// </summary>
internal sealed class Inventory : IBench
{
    private const int Few = 30, Many = 3000, Frames = 120, Width = 1280, Height = 720;
    private const double MaxTime = 100, Tolerated = 0.5;

    public string Name => "inventory";
    public string Unit => "ms";

    public double Run()
    {
        using var window = new RaylibWindow("Quorvane", Width, Height) { TargetRate = 0 };
        using var world = new LookWorld();
        Open(world, Few);       // warms up
        var (_, few) = Open(world, Few);
        var (open, many) = Open(world, Many);
        Console.WriteLine($"scrolling: {few:0.00} ms a frame with {Few} stacks, {many:0.00} ms with {Many}");
        if (open > MaxTime) throw new LimitException($"Opening takes {open:0.0} ms; {MaxTime} is the limit.");
        // With 1.2 ms a frame for few stacks, up to 1.7 ms passes for many.
        if (many > few + Tolerated) throw new LimitException("Many stacks scroll slower than few.");
        return open;
    }

    private static (double Opening, double Scrolling) Open(LookWorld world, int stacks)
    {
        using var session = new Session();
        using var scope = session.Use();
        var game = new SteppedGame(Width, Height, LookWorld.Noon);
        world.Enter(game);
        var scenario = new HomeNear();
        scenario.Open(new SceneObject("Canvas").Add<Canvas>().Object);
        for (var i = 0; i < scenario.Frames; i++) game.Frame();

        var ship = ShipManager.Instance.PlayerShip!;
        var kinds =
            DesignTables.ItemDesigns.All.Where(static design => design.ItemType == ItemType.Equipment).ToArray();
        // Stacks cycle through the equipment designs with quantities from 1 to 9, and each has an
        // id of its own.
        for (var i = 0; i < stacks; i++)
            ship.AddItemToShip(new QVMainItem
            {
                ItemId = 6_000_000 + i, ItemDesignId = kinds[i % kinds.Length].ItemDesignId,
                ShipId = ship.ShipId, Quantity = 1 + i % 9
            });
        var hud = MainSceneUIManager.Instance!;
        HomeScene.itemInventoryUpdated = true;
        // The opening time covers the call and the first frame after it, since work may be put off
        // until that frame.
        var start = Stopwatch.GetTimestamp();
        hud.ShowEquipmentInventory();
        game.Frame();
        var opening = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        // These frames belong to neither measurement, so what still follows the opening doesn't
        // count as scrolling.
        for (var i = 0; i < 30; i++) game.Frame();

        var shelf = hud.inventoryEquipmentList.GetAbove<ScrollArea>()!;
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            start = Stopwatch.GetTimestamp();
            // Moves 7 further each frame, from 0 to 833, so that no two timed frames show the same
            // place.
            shelf.Offset = shelf.Offset with { X = i * 7 };
            game.Frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        // The median, so a few frames disturbed by other programs don't matter.
        return (opening, times.Order().ElementAt(Frames / 2));
    }
}
