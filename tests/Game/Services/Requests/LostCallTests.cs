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

    /// <summary>
    /// From these words anybody helping a player knows which call was lost, even if a helper method made it.
    /// </summary>
    [Fact]
    public void A_lost_call_names_itself()
    {
        var room = new QVMainRoom { RoomId = 1 };
        (string Expected, Action<Action<QVServerMessage?>> Ask)[] calls =
        [
            ($"(RoomManager:SwapRoom) {Error}", tell => RoomManager.Instance.SwapRoom(room, room, tell)),
            ($"(RoomManager:RemoveItemIdFromRoom) {Error}",
                tell => RoomManager.Instance.RemoveItemIdFromRoom(1, 2, tell)),
            ($"(CharacterManager:WearItem) {Error}", tell => CharacterManager.Instance.WearItem(1, 2, tell)),
            ($"(CharacterManager:DeleteAllCharacterActions) {Error}",
                tell => CharacterManager.Instance.DeleteAllCharacterActions(1, tell)),
            ($"(GalaxyManager:CheckMarker) {Error}",
                tell => GalaxyManager.Instance.CheckMarker(1, (failure, _) => tell(failure))),
            ($"(ShipManager:TransformShip) {Error}", tell => ShipManager.Instance.TransformShip(1, tell)),
            ($"(ShipManager:UpdateShipStickers) {Error}", tell => ShipManager.Instance.UpdateShipStickers(1, "", tell)),
            ($"(TrainingManager:RushTraining) {Error}", tell => TrainingManager.Instance.RushTraining(1, "",
                new(TrainingManager.Instance.Object, (_, _, _, failure) => tell(failure)))),
            ($"(UserManager:AddStatus) {Error}", tell => UserManager.Instance.SetUserStatusState(default, false, tell)),
            ($"(MessageManager: ActionMessage) {Error}", tell => MessageManager.Instance.ActionMessage(1, tell)),
            ($"(BattleManager:GetEngagement) (500) {Error}",
                tell => BattleManager.Instance.GetEngagement(1, (_, failure) => tell(failure))),
            ("Connection Failure.", tell => ShipManager.Instance.GetShipLayout(1, tell)),
            ("Connection Failure. Response Code: 500",
                tell => MessageManager.Instance.CollectGiftRewardFromFleet(1, (failure, _) => tell(failure))),
            (Error, tell => UserManager.Instance.NewAccount(tell)),
        ];
        foreach (var (expected, ask) in calls)
        {
            QVServerMessage? answer = null;
            ask(failure => answer = failure);
            game.Until(() => answer != null);
            Assert.Equal((expected, true), (answer!.Message, answer.HasNoAnswer));
        }
    }
}
