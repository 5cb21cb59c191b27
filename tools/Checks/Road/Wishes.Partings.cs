/*
 * Offers to merge copies of crew members into better ones, and then uses the recycling room: it
 * makes an item from what was blended, or gives up the weakest member when there is no free bed.
 * Both ways of losing a member end in Part, which takes the member out of the local crew only
 * after the server's call went well.
 */
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Checks;

/// <summary>Crew members from whom better ones are made, and those who make way for a new one.</summary>
internal sealed partial class Wishes
{
    private const int MergeResearch = 212;

    private IEnumerable<Offer> Partings()
    {
        // Without the completed research the list is empty, and the method goes straight on to
        // recycling.
        foreach (var better in QVResearch.IsCompleted(MergeResearch)
            ? Ship.QVMainCharacters.Where(static member => member.CanBeEnhanced
                && member.BoostLevel < member.CharacterDesign!.MaxBoostLevel)
            : [])
        {
            if (CrewMergePage.Candidates(better).FirstOrDefault() is { } copy)
                yield return new($"merges another {copy.CharacterName} into {better.CharacterName}",
                    () => Part(copy, done => CharacterManager.Instance.ConsumeCharacter(copy.CharacterId,
                        better.CharacterId, (failure, _) => done(failure))),
                    15);
        }
        if (Ship.QVMainRooms.FirstOrDefault(static room =>
                room is { RoomStatus: RoomStatus.Normal, RoomType: RoomType.Recycling }) is not { } blender)
            yield break;
        var best = new BlenderUnlocks(blender.CapacityUsed, blender.RoomDesign!.Capacity).Highest;
        // The item is due once the blend reaches Elite or the room is full. Until then a member
        // leaves only if no bed is free and there is an Academy: the one with the lowest rarity,
        // then the lowest level. If even that one is Epic or above, nobody goes.
        if (best >= Rarity.Elite || blender.BlendedCrews.Count >= blender.RoomDesign.ManufactureCapacity)
        {
            if (DesignTables.ItemDesigns.All.FirstOrDefault(design => design.HasFlag(ItemDesignFlagType.RecyclingBuild)
                && design.Rarity == best) is { } item)
                yield return new($"makes a {item.ItemDesignName} from DNA",
                    () => game.Call((Action<QVServerMessage?> done) =>
                        CharacterManager.Instance.RedeemItem(blender.RoomId, item.ItemDesignId, 1, done)),
                    15);
        }
        else if (!HasBed && Academy != null
            && Ship.QVMainCharacters.Where(static member => member.CanBeDestroyed).MinBy(static member =>
                (member.CharacterDesign!.Rarity, member.Level)) is { CharacterDesign.Rarity: < Rarity.Epic } least)
            yield return new($"says goodbye to {least.CharacterName}", () =>
            {
                // The member has to leave the room first; if the move to room 0 fails, nothing is
                // blended and the member stays in the crew.
                if (game.Call(done => CharacterManager.Instance.MoveCharacterToRoom(least.CharacterId, 0, done)))
                    Part(least,
                        done => CharacterManager.Instance.BlendCharacter(blender.RoomId, least.CharacterId, done));
            }, 20);
    }

    private void Part(QVMainCharacter member, Action<Action<QVServerMessage?>> call)
    {
        if (game.Call(call)) CharacterManager.Instance.RemoveCharacter(member.CharacterId);
    }
}
