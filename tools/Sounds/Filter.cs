/*
 * Smooths one channel sample by sample and carries its state from call to call, so each channel
 * needs its own instance, with Pitch set before Low, or it stays silent.
 */
namespace Quorvane.Sounds;

/// <summary>A low-pass filter. Its cutoff pitch may change while it works.</summary>
public struct Filter
{
    private const float Damping = 1.25f;
    private float first, second, third, band, low;

    public double Pitch
    {
        set
        {
            // The limit, 19845 at this rate, keeps the tangent from running to infinity at half
            // the rate.
            float k = (float)Math.Tan(Math.PI * Math.Min(value, Stage.Rate * 0.45) / Stage.Rate);
            first = 1 / (1 + k * (k + Damping));
            second = k * first;
            third = k * second;
        }
    }

    public float Low(float sound)
    {
        float rest = sound - low, middle = first * band + second * rest, below = low + second * band + third * rest;
        band = 2 * middle - band;
        low = 2 * below - low;
        return below;
    }
}
