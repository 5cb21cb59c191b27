using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A ship on a canvas, as in lists and before a battle.</summary>
public partial class ShipCanvasEntity : ShipEntity
{
    /// <summary>Whether what lies in the rooms feels the pointer.</summary>
    public void SetInnerLayerState(bool state)
    {
        var group = innerLayer.GetOrAdd<OpacityGroup>();
        group.Alpha = 1;
        group.Interactable = state;
        group.CatchesPointer = state;
    }

    /// <summary>Shows the ship at once, without growing. The hull fades instead of being switched off.</summary>
    public override void ShowShip(bool showExterior, bool animateScale, float scaleTime)
    {
        Object.Get<OpacityGroup>()!.Alpha = 1;
        SetShipExteriorOpacity(showExterior ? 1 : 0);
        ActivateAllCrews();
        ActivateAllModules();
    }
}
