/*
 * Scenes that open the rule menu on a laser room with made-up rules. Play sets the rules, selects
 * the room and opens the menu, then calls Then, where each derived scene goes on from the open
 * menu. Those scenes pick rules by place, so the order of the list matters to them.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A room with rules, one of them from a newer version, and one that never gets its turn.</summary>
public class AIRules : HomeOfACaptain
{
    protected override void Play()
    {
        // First throws if the home ship has no laser room.
        var room =
            Home.playerShipEntity!.roomEntities.First(static room => room.RoomDesign?.RoomType == RoomType.Laser);
        room.Room!.RoomActions =
        [
            new() { RoomActionId = 1, ConditionTypeId = 6, ActionTypeId = 12 },
            new() { RoomActionId = 2, ConditionTypeId = 1, ActionTypeId = 15 },
            new() { RoomActionId = 3, ConditionTypeId = 5, ActionTypeId = 13 },
            new() { RoomActionId = 4, ConditionTypeId = 99999, ActionTypeId = 99999 },
            new() { RoomActionId = 5, ConditionTypeId = 1, ActionTypeId = 6 },
        ];
        // The room is selected before the menu opens, so that the menu is about this room.
        Hud.selectedObject = room.Object;
        Hud.ShowAIMenu();
        Then(World.Current.Find<AIMenuPanel>()!);
    }

    protected virtual void Then(AIMenuPanel menu) { }
}

/// <summary>For a server that wants the rules in pages.</summary>
public sealed class AIRulesInPages : AIRules
{
    protected override void Then(AIMenuPanel menu)
    {
        // The menu is already open, so the switch and the sixth rule need InitializeAIMenu to
        // show. The click comes last, on the rebuilt pages.
        FeatureManager.enableScrollViewAI = false;
        ((RoomRules)menu.Owner).Room.RoomActions.Add(
            new() { RoomActionId = 6, ConditionTypeId = 1, ActionTypeId = 15 });
        menu.InitializeAIMenu();
        menu.pages.aiMenuSelectionScrollDownButton.Click();
    }
}

public sealed class AIRuleEditor : AIRules
{
    protected override void Then(AIMenuPanel menu) => menu.AIConditionSelectionClicked(0);
}

public sealed class AIRuleAction : AIRules
{
    /// <summary>
    /// The second rule has condition 1. A rule with an unknown condition, such as the fourth, would
    /// open at the condition step instead.
    /// </summary>
    protected override void Then(AIMenuPanel menu) => menu.AIActionSelectionClicked(1);
}

/// <summary>What the ship's library has for this room.</summary>
public sealed class AIBooks : AIRules
{
    private const int Tactics = 76;

    protected override void Then(AIMenuPanel menu)
    {
        var ship = ShipManager.Instance.PlayerShip!;
        ship.AddItemToShip(new QVMainItem
        {
            ItemId = 5_000_000 + Tactics, ItemDesignId = Tactics, ShipId = ship.ShipId, Quantity = 1
        });
        menu.InitializeAIMenu();
        Motion.After(menu, 0.5, menu.aiMenuAiBookButton.Click);
    }
}
