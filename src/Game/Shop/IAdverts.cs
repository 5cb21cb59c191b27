namespace Quorvane.Game;

/// <summary>Shows adverts that players watch for a reward.</summary>
public interface IAdverts
{
    /// <summary>An advert can be shown now.</summary>
    bool IsLoaded { get; }

    /// <param name="ended">True when it was seen to its end. Called once.</param>
    void Show(Action<bool> ended);
}
