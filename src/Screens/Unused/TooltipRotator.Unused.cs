/*
 * Starting the component checks its collection and label, then runs an endless task that puts a
 * random tip's key into the label and waits.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows one tip after the other in the label on its object.</summary>
public sealed class TooltipRotator : Component
{
    private GameTask? rotation;

    [NotCopied]
    public StringsCollection? stringsCollection;

    /// <summary>Seconds per tip.</summary>
    public float rotationInterval = 5;

    /// <summary>Shows another tip at once.</summary>
    public void RotateToNextString()
    {
        // Stopping the old task first keeps two from writing to the same label, and restarts the
        // full wait.
        rotation?.Stop();
        if (stringsCollection != null && Get<Label>() is { } label) rotation = Run(Rotate(stringsCollection, label));
    }

    protected override void OnStart()
    {
        if (stringsCollection == null) Log.Error("StringsCollection is not assigned on TooltipRotator!");
        else if (Get<Label>() == null) Log.Error("No text element was found on TooltipRotator!");
        else RotateToNextString();
    }

    private IEnumerator<Wait> Rotate(StringsCollection tips, Label label)
    {
        while (true)
        {
            label.Key = tips.GetRandomString();
            // The interval is read anew for each tip, so a change takes effect from the next wait.
            yield return Wait.Seconds(rotationInterval);
        }
    }
}
