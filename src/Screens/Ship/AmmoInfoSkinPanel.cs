using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The skins that ammunition can wear, as a part of other panels.</summary>
public sealed partial class AmmoInfoSkinPanel : Component
{
    /// <summary>Whoever shows the panel sets it.</summary>
    [PerSession] public static partial QVItem? selectedItem { get; set; }

    /// <summary>Runs once a skin was put on.</summary>
    [PerSession] public static partial Action? selectAction { get; set; }

    /// <param name="skinsButton">Shown only when there is something to choose.</param>
    public void InitializeSkinsPanel(SceneObject skinsButton) => Later.Answer(() => skinsButton.Active = false);
}
