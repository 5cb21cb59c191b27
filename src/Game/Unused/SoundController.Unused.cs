/*
 * Moves a sound's volume a little in each frame. Both methods are iterators, so a call alone
 * changes nothing until something steps through the result.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Fades as tasks of the caller: <c>Run(SoundController.FadeOut(source, 2))</c>. Not used by the game.
/// </summary>
public static class SoundController
{
    public static IEnumerator<Wait> FadeOut(SoundSource audioSource, float FadeTime, bool stopWhenFaded = true)
    {
        var start = audioSource.Volume;
        while (audioSource.Volume > 0 && FadeTime > 0)
        {
            // The step is a share of the starting volume: from 0.8 over 2 seconds, a frame of 0.5
            // seconds takes off 0.2.
            audioSource.Volume = Math.Max(0, audioSource.Volume - start * (float)Clock.Current.Delta / FadeTime);
            yield return Wait.Frame;
        }
        audioSource.Volume = 0;
        if (stopWhenFaded) audioSource.Stop();
    }

    public static IEnumerator<Wait> FadeIn(SoundSource audioSource, float FadeTime, float targetVolume = 1)
    {
        targetVolume = Math.Clamp(targetVolume, 0, 1);
        if (!audioSource.IsPlaying)
        {
            audioSource.Volume = 0;
            audioSource.Play();
        }
        while (audioSource.Volume < targetVolume && FadeTime > 0)
        {
            // FadeTime is the time for a rise of 1, so reaching 0.5 from silence takes half of it.
            audioSource.Volume += (float)Clock.Current.Delta / FadeTime;
            yield return Wait.Frame;
        }
        // Cuts off the last step's overshoot; without a positive FadeTime, the volume jumps to the
        // target.
        audioSource.Volume = FadeTime > 0 ? Math.Clamp(audioSource.Volume, 0, targetVolume) : targetVolume;
    }
}
