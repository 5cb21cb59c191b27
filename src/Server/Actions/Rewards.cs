/*
 * Turns one reward into records of the player and puts them into the reply, so that the game
 * learns of them with the same call. Give chooses by the kind of reward: crew and rooms are made
 * one by one, skins and research are unlocked once, and the rest goes to the stores through the
 * call's Ask. IsKnown is a test of its own that Give doesn't make, so callers leave out unknown
 * rewards themselves.
 */
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Rewards of every kind, with the records that the game has to know afterwards.</summary>
internal static class Rewards
{
    /// <summary>
    /// Whether the world still has the reward. One that an older world promised is left out, and the rest comes.
    /// </summary>
    public static bool IsKnown(QVResourceGroup reward) => reward.resourceType switch
    {
        CurrencyType.Item => Designs.Find<ItemDesign>(reward.resourceId) != null,
        CurrencyType.Character => Designs.Find<CharacterDesign>(reward.resourceId) != null,
        CurrencyType.Room => Designs.Find<RoomDesign>(reward.resourceId) != null,
        CurrencyType.Research => Designs.Find<ResearchDesign>(reward.resourceId) != null,
        _ => true,
    };

    /// <param name="onlyWhatFits">Minerals, gas and items beyond the stores are lost.</param>
    public static void Give(Ask ask, QVResourceGroup reward, Reply reply, bool onlyWhatFits = false)
    {
        switch (reward.resourceType)
        {
            case CurrencyType.Character when Designs.Find<CharacterDesign>(reward.resourceId) is { } design:
                for (var i = 0; i < reward.quantity; i++)
                {
                    // Asked again before each one: if the third of three is refused, the first two
                    // don't stay either.
                    Refusal.If(ask.Ship.RecruitObstacle);
                    reply.Add(Crews.Add(ask, design));
                }
                break;
            case CurrencyType.Room when Designs.Find<RoomDesign>(reward.resourceId) is { } design:
                for (var i = 0; i < reward.quantity; i++)
                {
                    // The room goes to the inventory, without a place on the ship.
                    var room = new QVMainRoom
                    {
                        RoomDesignId = design.RoomDesignId, ShipId = ask.Ship.ShipId, RoomStatus = RoomStatus.Inventory,
                        Row = QVRoom.NoPlace, Column = QVRoom.NoPlace
                    };
                    ask.Save(room);
                    if (design.IsBattleRoom) RuleActions.GiveFirst(ask, room);
                    reply.Add(room);
                }
                break;
            case CurrencyType.Skin:
                // A skin that the player already owns is only reported again; the quantity plays
                // no part.
                reply.Add(ask.World.All<UserSkin>(ask.PlayerId).Find(own => own.SkinSetId == reward.resourceId)
                    ?? SkinActions.Unlock(ask, reward.resourceId));
                break;
            case CurrencyType.Research:
                var research = ask.Researches.Find(held => held.ResearchDesignId == reward.resourceId);
                // Research that was already begun keeps its record, so that no design is held
                // twice.
                if (research == null)
                {
                    research = new QVResearch
                    {
                        ResearchDesignId = reward.resourceId, ShipId = ask.Ship.ShipId, ResearchStartDate = ask.Now
                    };
                    ask.Researches.Add(research);
                }
                Researches.Complete(ask, research);
                reply.Add(research);
                reply.Add(Researches.BringStacks(ask, research));
                break;
            // Only here does onlyWhatFits count: crew without space is refused even if it is set.
            default:
                reply.Add(onlyWhatFits ? ask.GiveWhatFits(reward) : ask.Give(reward));
                break;
        }
    }
}
