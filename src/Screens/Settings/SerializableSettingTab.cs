using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A page of the settings. What isn't saved immediately is kept in <see cref="clonedHashMap"/> until it is applied.
/// </summary>
public abstract class SerializableSettingTab : Component
{
    /// <summary>Controls that only work in the main scene.</summary>
    public List<Button> mainSceneControls = [];

    /// <summary>The settings as they are saved.</summary>
    protected Dictionary<string, object> originalHashMap = [];

    /// <summary>The settings as the player wants them.</summary>
    protected Dictionary<string, object> clonedHashMap = [];

    /// <summary>Reports whether there are changes to apply.</summary>
    [NotCopied] public Action<bool>? PendingChangesDelegate { get; set; }

    /// <summary>Whether changes are tried first: the player has some time to take them back.</summary>
    public virtual bool IsTriedFirst => false;

    protected static QVUser Player => UserManager.Instance.user;

    /// <summary>Changes that are yet to be applied.</summary>
    public IReadOnlyList<KeyValuePair<string, object>> CompareDifferences() =>
        [.. clonedHashMap.Where(pair => !Equals(originalHashMap.GetValueOrDefault(pair.Key), pair.Value))];

    public object? Saved(string key) => originalHashMap.GetValueOrDefault(key);

    public virtual void UpdateButtonStates()
    {
        foreach (var control in mainSceneControls) control.Interactable = MainSceneController.Instance.IsAlive();
    }

    /// <summary>Reloads what is saved; other changes are lost.</summary>
    public virtual void OnHashMapInitialize()
    {
        clonedHashMap = new(originalHashMap);
        UpdateButtonStates();
    }

    /// <summary>Shows unsaved changes without saving.</summary>
    public void Preview() => OnHashMapPreviewApply(clonedHashMap);

    /// <summary>Shows what is saved.</summary>
    public void EndPreview() => OnHashMapPreviewApply(originalHashMap);

    public void Commit()
    {
        originalHashMap = new(clonedHashMap);
        OnHashMapApply(originalHashMap);
        Preferences.Current.Save();
        UpdateButtonStates();
    }

    protected virtual void OnHashMapApply(IReadOnlyDictionary<string, object> hashMap) =>
        PendingChangesDelegate?.Invoke(false);

    protected virtual void OnHashMapPreviewApply(IReadOnlyDictionary<string, object> hashMap) { }

    protected override void OnCreated() => OnHashMapInitialize();

    protected void SetBufferVariable(string key, object value)
    {
        clonedHashMap[key] = value;
        UpdateButtonStates();
        PendingChangesDelegate?.Invoke(true);
    }

    protected bool IsPending(string key) =>
        !Equals(originalHashMap.GetValueOrDefault(key), clonedHashMap.GetValueOrDefault(key));

    /// <summary>Writes a choice at once.</summary>
    [NotInTemplates]
    protected void Save(string key, int value)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Preferences.Current.SetInt(key, value);
        Preferences.Current.Save();
        UpdateButtonStates();
    }

    /// <summary>
    /// Whether the server's switches can be used. They are the player's own, so they are closed aboard the starbase.
    /// </summary>
    public static bool CanToggle => !UserManager.stationLogin;

    /// <summary>Flips one of the switches that the server keeps.</summary>
    protected void Toggle(UserStatus status, string waiting, Action? done = null) => Toggle(this, status, waiting, () =>
    {
        UpdateButtonStates();
        done?.Invoke();
    });

    /// <param name="done">Runs only once the server has agreed, and if the owner is still there.</param>
    public static void Toggle(Component owner, UserStatus status, string waiting, Action done)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowWaitPanel(waiting.Translate());
        UserManager.Instance.SetUserStatusState(status, !Player.UserHasStatus(status), failure =>
        {
            AlertController.HideWaitPanel();
            if (failure == null)
            {
                if (owner.IsAlive()) done();
            }
            else if (failure.ErrorCode == ErrorCode.CriticalError) AlertController.ShowReloadAlert(failure.Message);
            else AlertController.ShowAlert("Error".Translate(), failure.Message, isError: true);
        });
    }
}
