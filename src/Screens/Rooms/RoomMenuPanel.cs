using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One room with all that can be done with it.</summary>
public sealed partial class RoomMenuPanel : MenuPanel
{
    /// <summary>Whoever opens the panel sets it.</summary>
    [NotCopied] public RoomEntity? selectedRoomEntity { get; set; }

    /// <summary>Styles of the same level, and skins.</summary>
    public void OpenSkinsPanel() => Later.Answer();
}
