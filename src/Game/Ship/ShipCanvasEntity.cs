using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A ship on a canvas, as in lists and before a battle.</summary>
public partial class ShipCanvasEntity : ShipEntity
{
    /// <summary>Whether things on <see cref="ShipEntity.innerLayer"/> react to the pointer.</summary>
    public void SetInnerLayerState(bool state)
    {
        var group = innerLayer.GetOrAdd<OpacityGroup>();
        group.Alpha = 1;
        group.Interactable = state;
        group.CatchesPointer = state;
    }

    /// <summary>Shows the ship at once, without growing. A hidden hull is only transparent, not switched off.</summary>
    public override void ShowShip(bool showExterior, bool animateScale, float scaleTime)
    {
        Object.Get<OpacityGroup>()!.Alpha = 1;
        SetShipExteriorOpacity(showExterior ? 1 : 0);
        ActivateAllCrews();
        ActivateAllModules();
    }
}
