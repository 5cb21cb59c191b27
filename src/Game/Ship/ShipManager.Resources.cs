namespace Quorvane.Game;

public partial class ShipManager
{
    /// <summary>What the player can spend, besides premium currency.</summary>
    public int Supply { get; private set; }
    public int Minerals { get; private set; }
    public int Gas { get; private set; }

    /// <summary>Refreshes the balances. One that the reply leaves out stays as it is.</summary>
    public void GetCurrentResources(Action? done = null) =>
        Call("/ShipService/GetCurrentResources").With("userId", UserManager.Instance.user.Id).Token().Root(value =>
        {
            Supply = value("Supply").ToNullableInt() ?? Supply;
            Minerals = value("Minerals").ToNullableInt() ?? Minerals;
            Gas = value("Gas").ToNullableInt() ?? Gas;
            UserManager.Instance.user.Credits = value("Credits").ToNullableInt() ?? UserManager.Instance.user.Credits;
        }).Send((_, _, _) => done?.Invoke());
}
