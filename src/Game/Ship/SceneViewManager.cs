namespace Quorvane.Game;

/// <summary>Chooses the sky behind the ships.</summary>
public partial class SceneViewManager : SingletonManager<SceneViewManager>
{
    public QVBackground? CurrentQvBackground { get; set; }

    /// <summary>The one that the server names, else one of the kind; it changes with the time.</summary>
    public QVBackground? Choose(BackgroundType type, DateTime now)
    {
        var wanted = SettingsManager.Instance.settings.BackgroundDesignId;
        var fitting = DesignTables.Backgrounds.All.Where(b => wanted != 0 ? b.BackgroundDesignId == wanted : b.BackgroundType == type || b.BackgroundType == BackgroundType.Both).ToList();
        if (fitting.Count > 0) CurrentQvBackground = fitting[(int)((now.Ticks / TimeSpan.TicksPerSecond / 11 + (int)type) % fitting.Count)];
        return CurrentQvBackground;
    }
}
