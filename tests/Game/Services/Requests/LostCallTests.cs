using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class LostCallTests : IDisposable
{
    private const string Error = QVServerMessage.Unknown;

    private readonly TestGame game = new();
    private readonly WebStub server = new(static _ => new WebAnswer("Gone", 500));

    public LostCallTests() => ServerAddress.Current = server.Url;

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    /// <summary>By these words whoever helps a player knows which call was lost, also where helpers make it.</summary>
    [Fact]
    public void A_lost_call_names_itself()
    {
        var room = new QVMainRoom { RoomId = 1 };
        (string Told, Action<Action<string?>> Ask)[] calls =
        [
            ($"(RoomManager:SwapRoom) {Error}", tell => RoomManager.Instance.SwapRoom(room, room, failure => tell(failure?.Message))),
            ($"(RoomManager:RemoveItemIdFromRoom) {Error}", tell => RoomManager.Instance.RemoveItemIdFromRoom(1, 2, failure => tell(failure?.Message))),
            ($"(CharacterManager:WearItem) {Error}", tell => CharacterManager.Instance.WearItem(1, 2, failure => tell(failure?.Message))),
            ($"(CharacterManager:DeleteAllCharacterActions) {Error}", tell => CharacterManager.Instance.DeleteAllCharacterActions(1, failure => tell(failure?.Message))),
            ($"(GalaxyManager:CheckMarker) {Error}", tell => GalaxyManager.Instance.CheckMarker(1, (failure, _) => tell(failure?.Message))),
            ($"(ShipManager:TransformShip) {Error}", tell => ShipManager.Instance.TransformShip(1, failure => tell(failure?.Message))),
            ($"(ShipManager:UpdateShipStickers) {Error}", tell => ShipManager.Instance.UpdateShipStickers(1, "", failure => tell(failure?.Message))),
            ($"(TrainingManager:RushTraining) {Error}", tell => TrainingManager.Instance.RushTraining(1, "", new(TrainingManager.Instance.Object, (_, _, _, failure) => tell(failure?.Message)))),
            ($"(UserManager:AddStatus) {Error}", tell => UserManager.Instance.SetUserStatusState(UserStatus.DisableAds, false, failure => tell(failure?.Message))),
            ($"(MessageManager: ActionMessage) {Error}", tell => MessageManager.Instance.ActionMessage(1, failure => tell(failure?.Message))),
            ($"(BattleManager:GetEngagement) (500) {Error}", tell => BattleManager.Instance.GetEngagement(1, (_, failure) => tell(failure?.Message))),
            ("Connection Failure.", tell => ShipManager.Instance.GetShipLayout(1, failure => tell(failure?.Message))),
            ("Connection Failure. Response Code: 500", tell => MessageManager.Instance.CollectGiftRewardFromFleet(1, (failure, _) => tell(failure?.Message))),
            (Error, tell => UserManager.Instance.NewAccount(failure => tell(failure?.Message))),
        ];
        foreach (var (expected, ask) in calls)
        {
            var told = "";
            ask(text => told = text);
            game.Until(() => told != "");
            Assert.Equal(expected, told);
        }
    }
}
