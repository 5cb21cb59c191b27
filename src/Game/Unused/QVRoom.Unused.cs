namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class QVRoom
{
    /// <summary>Both copies share their lists with this one.</summary>
    public QVRoom ShallowCopy() => Clone();
    public QVRoom DeepCopy() => Clone();

    public Skin? PreviousSkin
    {
        get
        {
            if (previousSkin?.SkinId != PreviousSkinId) previousSkin = Designs.Find<Skin>(PreviousSkinId);
            return previousSkin;
        }
    }

    public SkinSet? CurrentSkinSet => CurrentSkin?.SkinSet;
    public SkinSet? PreviousSkinSet => PreviousSkin?.SkinSet;

    /// <summary>When a room that gathers something is full.</summary>
    public DateTime ManufactureFullDate => RoomDesign is { ManufactureRate: > 0 } design
        ? ManufactureStartDate.AddSeconds(design.ManufactureCapacity / design.ManufactureRate) : ManufactureStartDate;
}
