using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A light that flares up and fades.</summary>
public partial class LightFlashOnce : Component
{
    public void StartFadeOut() => Later.Answer();
}
