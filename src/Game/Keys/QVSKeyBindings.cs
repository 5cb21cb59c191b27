using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Which keys do what. Scenes ask for actions, never for keys; the player may change them.</summary>
public sealed partial class QVSKeyBindings : SingletonManager<QVSKeyBindings>
{
    /// <summary>Kept for its name; the game doesn't use it.</summary>
    public delegate bool ActionKeyFunction(Key key);

    /// <summary>How fast the wheel scrolls, for the whole game.</summary>
    [PerSession(Start = 1f)] public static partial float ScrollSensitivityModifier { get; set; }

    /// <summary>An action's category.</summary>
    public Dictionary<string, string> CategoryMap { get; } = [];

    /// <summary>In the order in which they are listed.</summary>
    public OrderedDictionary<string, QVSKeyInput> Map { get; } = [];
    public Dictionary<string, QVSKeyInputAxis> AxisMap { get; } = [];

    /// <summary>A text field has the focus: keys are letters now.</summary>
    public static bool IsTyping => PointerRouter.Current.Selected.OrNull()?.Get<ITakesKeys>() != null;

    /// <summary>The player's own key for "Quit/Cancel" closes what Escape closes.</summary>
    public static bool Leaves(Key key) => key == Key.Escape || GetButtonDown("Quit/Cancel");

    public static bool GetButton(string action) => Test(action, static chord => Array.TrueForAll(chord, IsHeld));

    /// <summary>The last of its keys goes down while the others are held.</summary>
    public static bool GetButtonDown(string action) =>
        Test(action, static chord => Array.Exists(chord, WentDown) && IsDown(chord) && !IsPartOfLonger(chord));

    /// <summary>The first of its keys goes up while the others are held.</summary>
    public static bool GetButtonUp(string action) => Test(action, static chord => Array.Exists(chord, WentUp)
        && Array.TrueForAll(chord, static key => IsHeld(key) || WentUp(key)));

    /// <summary>-1 while the keys of the negative end are held, 1 for the positive end, 0 for neither.</summary>
    public static int GetAxis(string axis)
    {
        if (!Instance.AxisMap.TryGetValue(axis, out var ends)) return 0;
        if (GetButton(ends.Negative)) return -1;
        return GetButton(ends.Positive) ? 1 : 0;
    }

    /// <summary>Up is negative.</summary>
    public static float GetMWheel() => -Input.Current.Wheel * ScrollSensitivityModifier;

    /// <summary>The name under which an action's keys are kept.</summary>
    public static string GetActionFormatted(string action) => "QVSAction$" + action;

    /// <summary>
    /// Puts new keys into one slot. They leave whatever slot held them; if that was this very one, it is left empty.
    /// </summary>
    public void SaveAction(string action, Key[]? primary, Key[]? secondary)
    {
        var record = new QVSKeyInput(action, primary ?? [], secondary ?? []);
        if (QVSKeyInput.Read(Preferences.Current.GetString(GetActionFormatted(action))) is { } stored)
        {
            record = stored with { Primary = primary ?? stored.Primary, Secondary = secondary ?? stored.Secondary };
            if ((secondary ?? primary) is { Length: > 0 } edited) record = Free(edited, action, record);
        }
        Store(action, record);
    }

    public void ResetToDefault()
    {
        foreach (var action in Map.Keys) Preferences.Current.SetString(GetActionFormatted(action), "");
        CategoryMap.Clear();
        AxisMap.Clear();
        Map.Clear();
        AddDefaults();
    }

    /// <summary>Stored keys win over the defaults, even where the player has left an action without any.</summary>
    public void LoadAction(string category, string action, Key[] defaultPrimary, Key[] defaultSecondary)
    {
        CategoryMap[action] = category;
        if (QVSKeyInput.Read(Preferences.Current.GetString(GetActionFormatted(action))) is { } stored)
            Map[action] = stored;
        else Store(action, new QVSKeyInput(action, defaultPrimary, defaultSecondary));
    }

    /// <summary>Makes an action of each end, with a name such as "Camera Zoom (In)".</summary>
    public void AddAxis(string category, string axis, QVSKeyInput negative, QVSKeyInput positive)
    {
        var (less, more) = ($"{axis} ({negative.Action})", $"{axis} ({positive.Action})");
        LoadAction(category, less, negative.Primary, negative.Secondary);
        LoadAction(category, more, positive.Primary, positive.Secondary);
        AxisMap[axis] = new QVSKeyInputAxis(axis, less, more);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        AddDefaults();
    }

    private void AddDefaults()
    {
        AddAxis("Weapons", "Change Weapon Page", new("Previous", Key.PageUp), new("Next", Key.PageDown));
        // The settings list the actions in this order. The tenth weapon has the key 0, which comes after 9.
        for (var weapon = 10; weapon > 0; weapon--)
            LoadAction("Weapons", $"Weapon {weapon}", [Key.Alpha0 + weapon % 10], []);
        AddAxis("Camera", "Camera Zoom", new("In", Key.Equals, Key.KeypadPlus), new("Out", Key.Minus, Key.KeypadMinus));
        LoadAction("Camera", "Pan Camera Right", [Key.D], [Key.RightArrow]);
        LoadAction("Camera", "Pan Camera Left", [Key.A], [Key.LeftArrow]);
        LoadAction("Camera", "Pan Camera Down", [Key.S], [Key.DownArrow]);
        LoadAction("Camera", "Pan Camera Up", [Key.W], [Key.UpArrow]);
        LoadAction("UI", "Quit/Cancel", [Key.Escape], []);
    }

    private void Store(string action, QVSKeyInput record)
    {
        Map[action] = record;
        Preferences.Current.SetString(GetActionFormatted(action), record.Write());
    }

    /// <summary>Takes keys from every slot that holds them; returns the edited record without its own copy.</summary>
    private QVSKeyInput Free(Key[] keys, string action, QVSKeyInput record)
    {
        foreach (var (other, before) in Map.ToList())
        {
            var first = before.Primary.SequenceEqual(keys);
            var second = before.Secondary.SequenceEqual(keys);
            if (!first && !second) continue;
            var after = other == action ? record : before;
            if (first) after = after with { Primary = [] };
            if (second) after = after with { Secondary = [] };
            if (other == action) record = after;
            else Store(other, after);
        }
        return record;
    }

    private static bool Test(string action, Func<Key[], bool> test)
    {
        if (!Input.Current.AnythingHeld || IsTyping || !Instance.Map.TryGetValue(action, out var record)) return false;
        return Passes(record.Primary) || Passes(record.Secondary);

        bool Passes(Key[] chord) => chord.Length > 0 && test(chord);
    }

    /// <summary>Whether a longer chord with these keys is pressed: Shift + 1 doesn't mean 1.</summary>
    private static bool IsPartOfLonger(Key[] chord)
    {
        bool IsLonger(Key[] other) =>
            other.Length > chord.Length && Array.TrueForAll(chord, other.Contains) && IsDown(other);
        return Instance.Map.Values.Any(record => IsLonger(record.Primary) || IsLonger(record.Secondary));
    }

    /// <summary>Whether a chord is pressed. A key that was let go within the same slow frame counts, too.</summary>
    private static bool IsDown(Key[] chord) => Array.TrueForAll(chord, static key => IsHeld(key) || WentDown(key));

    private static bool IsHeld(Key key) =>
        MouseButton(key) is { } button ? Input.Current.IsButtonHeld(button) : Input.Current.IsHeld(key);
    private static bool WentDown(Key key) =>
        MouseButton(key) is { } button ? Input.Current.ButtonWentDown(button) : Input.Current.WentDown(key);
    private static bool WentUp(Key key) =>
        MouseButton(key) is { } button ? Input.Current.ButtonWentUp(button) : Input.Current.WentUp(key);

    /// <summary>Stored keys can also be buttons of the mouse, which have numbers of their own.</summary>
    private static int? MouseButton(Key key)
    {
        const int first = 323, count = 4;
        return (int)key is >= first and < first + count ? (int)key - first : null;
    }
}
