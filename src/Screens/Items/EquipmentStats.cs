/*
 * Fills a list with one line per stat, each made from a template and given the icon of its
 * enhancement kind and a finished text.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What an item adds, after an icon for the stat.</summary>
public sealed class EquipmentStats : Component
{
    public Image sign = null!;
    public Label text = null!;

    public static void Fill(SceneObject list, IEnumerable<(EnhancementType Kind, string Text)> values)
    {
        // Without this, a second call would add its lines below the old ones.
        list.DestroyChildren();
        foreach (var (kind, words) in values)
        {
            var line = Templates.Current.Get("Cells/EquipmentStats").Make<EquipmentStats>(list);
            line.sign.SetImageSprite(SharedManager.GetStatSpriteIconByEnhanceType(kind));
            line.text.Text = words;
        }
    }
}
