using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Lifts a menu over its panel and covers everything else, so that a tap outside the menu closes it.</summary>
public sealed class MenuCover(SceneObject menu, Action close)
{
    private SceneObject? cover, home;

    public void Lay()
    {
        if (cover.IsAlive()) return;
        home = menu.Parent;
        var window = menu.GetAbove<Game.MenuPanel>()!.Object.Parent;
        cover = Templates.Current.Get("Widgets/MenuShade").Make(window);
        cover.Get<Button>()!.Clicked.Add(menu, close);
        menu.SetParent(window);
    }

    /// <summary>Puts the menu back into its panel, and takes the cover away.</summary>
    public void Remove()
    {
        if (!cover.IsAlive()) return;
        cover.Destroy();
        menu.SetParent(home);
    }
}
