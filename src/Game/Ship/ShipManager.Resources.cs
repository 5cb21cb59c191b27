using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Asks the server for the balances.</summary>
public partial class ShipManager
{
    /// <summary>
    /// Asks for all balances and shows them, after a reply that brings goods without saying what is left.
    /// </summary>
    public void Recount() =>
        GetCurrentResources(static () => GameController.CurrentUIManager?.UpdateAllResourcePanels());

    /// <summary>Also asks for the losses of a battle that the server has settled alone.</summary>
    public void RecountAfterBattle() => CallShip(UserManager.Instance.user.Id).Read<QVMainShip>("Ship", left =>
    {
        if (PlayerShip?.TakeLosses(left) == true) IHomeScene.Current?.playerShipEntity.OrNull()?.UpdateShipRooms();
    }).Send((_, _, _) => Recount());

    /// <summary>Refreshes the balances. One that the reply leaves out stays as it is.</summary>
    public void GetCurrentResources(Action? done = null) =>
        Call("/ShipService/GetCurrentResources").With("userId", UserManager.Instance.user.Id).Token().Retry(times: 1)
            .Root(value =>
            {
                int? Amount(string name) => value(name).ToNullableInt();
                if (PlayerShip is { } ship)
                {
                    ship.TotalMinerals = Amount("Minerals") ?? ship.TotalMinerals;
                    ship.TotalGas = Amount("Gas") ?? ship.TotalGas;
                }
                UserManager.Vorazir = Amount("Credits") ?? UserManager.Vorazir;
                UserManager.Supplies = Amount("Supply") ?? UserManager.Supplies;
            }).Read<QVUser>("User", UserManager.Instance.TakeBalances).Send((_, _, _) => done?.Invoke());
}
