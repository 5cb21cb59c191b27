using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>All that can be bought for the ship.</summary>
public sealed partial class ShopMenuPanel : MenuPanel
{
    public void OpenShipsSubMenu() => Later.Answer();
}
