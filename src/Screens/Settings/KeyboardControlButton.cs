using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Waits for new keys for an action. One that is banned, like Escape, leaves it without keys.</summary>
public sealed class KeyboardControlButton : Component
{
    private static readonly HashSet<Key> Banned = [Key.Escape, Key.Return, Key.LeftCommand, Key.RightCommand];
    private static readonly HashSet<Key> Modifiers =
    [
        Key.CapsLock, Key.Tab, Key.LeftControl, Key.LeftAlt, Key.LeftShift, Key.RightControl, Key.RightAlt,
        Key.RightShift
    ];

    public string ActionName = "";

    /// <summary>Which of the action's slots it fills.</summary>
    [TemplateName("primary")] public bool Primary = true;

    private readonly HashSet<Key> pressedKeys = [];
    private bool isListening;

    /// <summary>Called with the modifier, if any, and then the key.</summary>
    [NotCopied] public Action<Key[]>? OnKeyCapture { get; set; }

    protected override void OnCreated() => Get<Button>()?.Clicked.Add(this, () =>
    {
        if (!isListening) Run(Capture());
    });

    private IEnumerator<Wait> Capture()
    {
        isListening = true;
        pressedKeys.Clear();
        AlertController.ShowWaitPanel(
            "{0}\nPrimary Key: {1}\nPress your desired new key(s).".Filled(ActionName.Translate(),
                (Primary ? "Yes" : "No").Translate()));
        var modifier = Key.None;
        var action = Key.None;
        var isWaiting = true;
        try
        {
            while (isWaiting || pressedKeys.Count > 0)
            {
                yield return Wait.Frame;
                foreach (var key in Input.Current.Pressed)
                {
                    pressedKeys.Add(key);
                    isWaiting = false;
                }
                foreach (var key in pressedKeys.Where(Input.Current.WentUp).ToList())
                {
                    pressedKeys.Remove(key);
                    if (Banned.Contains(key)) continue;
                    if (Modifiers.Contains(key)) modifier = key;
                    else action = key;
                }
            }
        }
        finally
        {
            // The notice must also go when the settings are closed, which ends this task.
            isListening = false;
            AlertController.HideWaitPanel();
        }
        // An Escape that follows quickly would close the settings, too.
        AlertController.UpdateInputDelayDate();
        OnKeyCapture?.Invoke([.. new[] { modifier, action }.Where(static key => key != Key.None)]);
    }
}
