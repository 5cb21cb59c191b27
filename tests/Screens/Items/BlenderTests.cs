/*
 * Turns crew into DNA and DNA into items through the recycler's menu. One test follows a crew
 * member from the blend button to two caps and repeats its check after the game has come back; the
 * other looks only at the question before a purchase. Both open the menu through the same helper,
 * and the DNA is the used capacity of the room.
 */
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

/// <summary>Crew that nobody needs becomes items, with a real server behind it.</summary>
public sealed class BlenderTests : IDisposable
{
    private const int Recycler = 38, Engineer = 12, Cap = 40, Jacket = 42, Cat = 48;

    private readonly HomeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_crew_member_becomes_two_caps()
    {
        game.Give($"room:{Recycler}|character:{Engineer}");
        var panel = Open();
        game.Click(panel.blendButton.Object);
        game.Click("Yes");
        // One crew member fills 20 units and is remembered in the room. The button is off again
        // because nobody else is chosen.
        Assert.Equal((20, 1, false), (Room.CapacityUsed, Room.BlendedCrews.Count, panel.blendButton.Interactable));

        // A cap costs 10, so 20 units allow two, and the surplus clicks on "more" must stop at
        // that limit.
        panel.CreateBlenderItem(Design(Cap));
        for (var i = 0; i < 3; i++) game.Click("more");     // there is DNA for two
        game.Click("Yes");
        Check();
        Assert.Equal("2(2)", EquipmentInventoryItem.CountOf(Caps));
        Assert.True(game.Hud.dictEquipmentInventory.ContainsKey(Caps.ItemId));
        game.ComeBackAfter(TimeSpan.FromSeconds(1));
        Check();

        static void Check() => Assert.Equal((0, 0, 2), (Room.CapacityUsed, Room.BlendedCrews.Count, Caps.Quantity));
    }

    [Fact]
    public void The_question_shows_the_price_and_counts_down_before_a_rare_item_is_made()
    {
        game.Give($"room:{Recycler}");
        // With 130 units and a price of 40, three jackets are possible. Two steps up and one down
        // from one make two, hence the yellow 80.
        Room.CapacityUsed = 130;
        var panel = Open();
        panel.CreateBlenderItem(Design(Jacket));
        game.Game.Frames(2);
        Assert.Equal((3f, true), (panel.purchaseSlider.Max, panel.purchasePanelYesButton.Interactable));
        foreach (var button in (string[])["more", "more", "less"]) game.Click(button);
        Assert.Contains("<color=yellow>80</color>", panel.purchasePanelInfoText.Text, StringComparison.Ordinal);

        // Choosing another item starts again: with one, and with its own pause.
        panel.CreateBlenderItem(Design(Cat));
        Assert.Equal((1f, "1"), (panel.purchaseSlider.Value, panel.purchaseAmountText.Text));
        // The pause for the rare item ends between frame 120 and frame 132. Until then the button
        // shows the count instead of its word and can't be pressed.
        game.Game.Frames(120);
        Assert.Equal((false, "1"), (panel.purchasePanelYesButton.Interactable, panel.purchasePanelYesButtonText.Text));
        game.Game.Frames(12);
        Assert.Equal((true, "Yes"), (panel.purchasePanelYesButton.Interactable, panel.purchasePanelYesButtonText.Text));
    }

    private static QVMainRoom Room =>
        ShipManager.Instance.PlayerShip!.QVMainRooms.First(static room => room.RoomDesignId == Recycler);
    private static QVMainItem Caps => (QVMainItem)ShipManager.Instance.PlayerShip!.GetItemByItemDesignId(Cap)!;
    private static ItemDesign Design(int id) => Designs.Find<ItemDesign>(id)!;

    private BlenderMenuPanel Open()
    {
        // The menu takes its room from this static property, so it is set before the panel opens.
        BlenderMenuPanel.BlenderQVRoom = Room;
        var panel = MenuPanelController.OpenMenuPanel(nameof(BlenderMenuPanel), game.Home.GetMenuPanel())!
            .Get<BlenderMenuPanel>()!;
        game.Settle();
        return panel;
    }
}
