namespace Quorvane.Game;

/// <summary>An item that knows its ship.</summary>
public interface ItemInterface
{
    QVShip? QVShip { get; }
}
