using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What is chosen in the list beside it.</summary>
public sealed class DetailCard : Component
{
    public Image picture = null!;
    public Label title = null!;
    public Label sentence = null!;
    public Countdown time = null!;
}
