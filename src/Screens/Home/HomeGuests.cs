using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>What flies beside the player's ship.</summary>
public sealed class HomeGuests : HomePart
{
    /// <summary>The fleet's, if the player has one.</summary>
    public SceneObject? starbase { get; set; }

    /// <summary>The drop ship's offers have changed.</summary>
    public void UpdateDropshipSale() => Later.Answer();
}
