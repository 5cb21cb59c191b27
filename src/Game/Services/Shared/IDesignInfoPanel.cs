namespace Quorvane.Game;

/// <summary>A panel that explains one design.</summary>
public interface IDesignInfoPanel<in TDesign>
{
    void ShowDesign(TDesign design);
}
