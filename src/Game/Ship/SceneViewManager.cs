namespace Quorvane.Game;

/// <summary>Chooses the sky behind the ships.</summary>
public sealed class SceneViewManager : SingletonManager<SceneViewManager>
{
    /// <summary>The time of the login chooses the sky. After this many seconds it is the next one's turn.</summary>
    private const int SecondsPerSky = 11;

    /// <summary>Behind a ship that the player only looks at, and while an opponent is being searched for.</summary>
    public static QVBackground? OpenSpace => DesignTables.Backgrounds.All.FirstOrDefault(static sky =>
        sky.BackgroundSprite?.SpriteKey == "Space_Background_1");

    public QVBackground? CurrentQvBackground { get; set; }

    /// <summary>The sky of this login: its pictures are fetched at the start and shown all the time.</summary>
    public QVBackground? Choose(BackgroundType type) => Choose(type, UserManager.Instance.user.LastLoginDate);

    /// <summary>The background that the server names, or else one of the wanted kind by the time of day.</summary>
    public QVBackground? Choose(BackgroundType type, DateTime date)
    {
        var wanted = SettingsManager.Instance.settings.BackgroundDesignId;
        var fitting = DesignTables.Backgrounds.All.Where(b => wanted != 0
            ? b.BackgroundDesignId == wanted
            : b.BackgroundType == type || b.BackgroundType == BackgroundType.Both).ToList();
        if (fitting.Count > 0)
            CurrentQvBackground =
                fitting[((int)date.TimeOfDay.TotalSeconds / SecondsPerSky + (int)type) % fitting.Count];
        return CurrentQvBackground;
    }
}
