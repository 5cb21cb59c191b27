/*
 * Grows the ship from nothing after a delay, then moves it to and fro without end. OnStart stores
 * the position and starts Arrive, whose tween leads to AnimateUp; from there AnimateUp and
 * AnimateBack start each other. Burn stands apart and only switches the dust and the flare.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// The ship of the loading scene comes out of the distance, then drifts for as long as the game loads.
/// </summary>
public sealed class LoadingShipAnimator : Component
{
    private const float Delay = 2;
    private const double Arrival = 2;
    private const double Drift = 6;
    private const double Rest = 0.1;
    private static readonly Vector2 Away = new(-25, 15);

    public Image loadingShip = null!, loadingFlare = null!;
    public Particles loadingEngineDust = null!;

    /// <summary>
    /// Read once at the start, so both moves aim at fixed points and the drift can't add up.
    /// </summary>
    private Vector2 place;

    public void Burn(bool isBurning)
    {
        loadingEngineDust.Object.Active = isBurning;
        loadingFlare.Object.Active = isBurning;
    }

    protected override void OnStart()
    {
        place = Object.AnchoredPosition;
        Object.LocalScale = Vector3.Zero;
        Run(Arrive());
    }

    private IEnumerator<Wait> Arrive()
    {
        yield return Wait.Seconds(Delay);
        Object.ScaleTo(Vector3.One, Arrival).With(Ease.QuadOut).Then(AnimateUp);
    }

    private void AnimateUp() => Object.MoveAnchoredTo(place + Away, Drift, Rest).With(Ease.QuadInOut).Then(AnimateBack);
    private void AnimateBack() => Object.MoveAnchoredTo(place, Drift, Rest).With(Ease.QuadInOut).Then(AnimateUp);
}
