using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Who plays: name, level, badge and power score.</summary>
public sealed partial class PlayerInfoPanel : Component
{
    public void UpdatePlayerInfo() => Later.Answer();
    public void UpdatePowerText() => Later.Answer();
}
