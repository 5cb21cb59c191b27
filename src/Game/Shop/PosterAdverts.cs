using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Adverts of the world's own shops: posters in place of films, one after another.</summary>
public sealed class PosterAdverts : IAdverts
{
    private const string Panel = "AdvertPanel";

    /// <summary>The panel that shows them.</summary>
    public interface IPosters
    {
        void Play(Action<bool> ended);
    }

    public bool IsLoaded => MenuPanelController.Exists(Panel);

    public void Show(Action<bool> ended)
    {
        if (MenuPanelController.OpenMenuPanel(Panel, GameController.CurrentSceneController?.GetMenuPanel()).OrNull()
                ?.Get<IPosters>() is { } posters)
            posters.Play(ended);
        else ended(false);
    }
}
