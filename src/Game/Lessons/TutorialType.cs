namespace Quorvane.Game;

/// <summary>How a step is played: something is pressed, something happens by itself, something is dragged.</summary>
public enum TutorialType
{
    Tap = 1, Wait = 2, Drag = 3,
}
