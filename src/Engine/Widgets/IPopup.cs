namespace Quorvane.Engine;

/// <summary>
/// A list of choices and the like, open over a panel or a scene: Escape closes it, and nothing below.
/// </summary>
public interface IPopup
{
    bool IsOpen { get; }
    void Close();
}
