/*
 * Gives RoomEntity members without effect: the grid lookup returns null for every position, and
 * CountTotalArmorBuff leaves both totals unchanged.
 */
namespace Quorvane.Game;

public partial class RoomEntity
{
    public Grid? GetGridByPositionNum(int thisPositionNum, bool isTargetingAnotherShip) => null;
    public void ArrangeOccupiedGrids() { }
    public void CountTotalArmorBuff(ref int totalArmor, ref int totalFR) { }
    public virtual void RefreshImage(bool customColorEnabled = false) { }
    public void AnimateBlink(int blinks, float time) { }
}
