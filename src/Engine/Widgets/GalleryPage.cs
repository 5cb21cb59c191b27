/*
 * Fills the page in one pass on creation, finding its parts by type, order or name. The page needs
 * a drop-down, a scroll area and at least two Tiles, since a missing one throws, whereas an absent
 * "filled" or "openTab" is just passed over.
 */
namespace Quorvane.Engine;

/// <summary>Fills the widget gallery with what is easier said in code than in a template.</summary>
public sealed class GalleryPage : Component
{
    protected override void OnCreated()
    {
        var buttons = Object.GetBelow<Tiles>()!.Object;
        foreach (var color in new[] { "green", "blue", "red", "grey" })
        {
            // Four colours in five states make 20 buttons; the empty suffix gives the plain name,
            // such as "button.green".
            foreach (var state in new[] { "", ".highlighted", ".pressed", ".selected", ".disabled" })
            {
                var button = Templates.Current.Get("Widgets/Button").Make(buttons);
                button.Get<Image>()!.Sprite = Sprites.Current.Find($"button.{color}{state}");
                button.GetBelow<Label>()!.Text = "Go";
                // The state is only a picture here: the component is off in all of them, not just
                // in the ".disabled" one.
                button.Get<Button>()!.Enabled = false;
                if (state == ".disabled") button.GetBelow<Label>()!.Alpha = 0.5f;
            }
        }
        foreach (var field in Object.GetAll<InputField>())
        {
            if (field.Object.Name == "filled") field.Text = "Captain Ada";
        }
        // The setter also refreshes the label without raising Changed, so a value of 0 shows
        // "English".
        Object.GetBelow<DropDown>()!.Options = ["English", "Deutsch", "العربية", "简体中文"];
        foreach (var tab in Object.GetAll<Button>())
        {
            if (tab.Object.Name == "openTab") tab.IsSelected = true;
        }
        // As many icons are shown as the page has room for.
        var icons = Object.GetAll<Tiles>()[1].Object;
        foreach (var sprite in Sprites.Current.BuiltIn.Where(s => s.Name.StartsWith("icon.", StringComparison.Ordinal)
            && !s.Name.EndsWith(".large", StringComparison.Ordinal)).Take(78))
            new SceneObject(sprite.Name, icons).Add<Image>().Sprite = sprite;
        var list = Object.GetAll<ScrollArea>()[^1].ContentObject; // the first scroll area is the drop-down's
        for (var i = 1; i <= 20; i++)
        {
            var label = new SceneObject("row", list).Add<Label>();
            // Rows 4, 8, 12, 16 and 20 get the long text, the other 15 mixed scripts.
            label.Text = i % 4 == 0 ? $"{i}. Ein längerer Eintrag, der umbricht" : $"{i}. 船 Raumschiff Корабль";
        }
    }
}
