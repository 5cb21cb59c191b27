using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Crew that members lend to each other.</summary>
public sealed partial class AllianceManager
{
    /// <summary>
    /// Guests who were sent home before the answer that brings them aboard has arrived. They leave at once.
    /// </summary>
    private readonly Dictionary<int, DateTime> sentHome = [];

    public void DonateCharacter(int characterId, Action<QVServerMessage?>? endAction) =>
        Call("/AllianceService/GiveCharacter").With("characterId", characterId).Token().Post()
            .Then(() => CharacterManager.Instance.GetCharacterByID(characterId)
                    ?.DeploymentDate = SharedManager.CurrentTime())
            .Read<QVUser>("User", TakeGifts).Send(endAction);

    /// <summary>Fetches the crew that can be borrowed now, with its gear.</summary>
    public void DownloadAllianceDonatedCharacters(Action<QVServerMessage?, List<QVMainCharacter>> del, int allianceId,
        int skip, int take)
    {
        var found = new List<QVMainCharacter>();
        Call("/AllianceService/ListCharactersGivenInAlliance").With("allianceId", allianceId).With("skip", skip)
            .With("take", take).Token()
            .ReadList<QVMainCharacter>("Characters", crew => found = crew).Send(failure => del(failure, found));
    }

    /// <summary>Borrows a crew member. It then belongs to the player's crew, and the caller shows it.</summary>
    public void BorrowCharacter(int characterId, Action<QVServerMessage?, QVMainCharacter?>? endAction) =>
        RequestRecord(Call("/AllianceService/BorrowCharacter").Shared().With("characterId", characterId).Token().Post()
                .Read<QVUser>("User", TakeGifts),
            "Character", endAction, static guest =>
            {
                if (Instance.sentHome.Remove(guest.CharacterId, out var since)) guest.DeploymentDate = since;
                CharacterManager.Instance.AddCharacter(guest);
            });

    public void ExtendDonatedCharacterDuration(int characterId,
        Action<QVServerMessage?, QVMainCharacter?>? endAction) =>
            RequestRecord(Call("/AllianceService/ExtendDonatedCharacterDuration").With("characterId", characterId)
                .Token().Post(), "Character", endAction,
                static member =>
                    CharacterManager.Instance.GetCharacterByID(member.CharacterId)?.MapDonationData(member));

    /// <summary>
    /// Ends the loans that are left after the player has left the fleet. If the ship is shown, its figures have already
    /// ended theirs.
    /// </summary>
    private static void EndLoans()
    {
        foreach (var member in ShipManager.Instance.PlayerShip?.QVMainCharacters.ToList() ?? [])
        {
            if (member.IsBorrowedCrew) CharacterManager.Instance.RemoveCharacter(member.CharacterId);
            else if (member.IsOwnCrewDonatedToFleet)
            {
                member.RoomId = 0;
                member.DeploymentDate = XmlValues.OriginDate;
            }
        }
    }

    /// <summary>Sends a borrowed crew member home early, since its owner or the player has left the fleet.</summary>
    private static void TakeGuest(string xml)
    {
        var news = QVObject.Deserialize<QVMainCharacter>(xml);
        if (CharacterManager.Instance.GetCharacterByID(news.CharacterId) is not { IsBorrowedCrew: true } guest)
        {
            Instance.sentHome[news.CharacterId] = news.DeploymentDate;
            return;
        }
        guest.DeploymentDate = news.DeploymentDate;
        if (IHomeScene.Current?.playerShipEntity.OrNull()?.characterEntities.Find(figure => figure.Character == guest)
                is { } shown)
            shown.ForceDonationExpire();
        else CharacterManager.Instance.RemoveCharacter(guest.CharacterId);
    }
}
