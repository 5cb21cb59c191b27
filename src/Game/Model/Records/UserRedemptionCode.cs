/*
 * Records as plain data that a player redeemed a code: which one, its type and batch, when and how
 * often.
 */
namespace Quorvane.Game;

public class UserRedemptionCode : QVObject
{
    public int UserRedemptionCodeId { get; set; }
    public int UserId { get; set; }
    public int RedemptionCodeId { get; set; }
    public DateTime RedemptionDate { get; set; } = new(2000, 1, 1);
    public int RedemptionCount { get; set; }
    public RedemptionCodeType RedemptionCodeType { get; set; }
    public string Batch { get; set; } = "";
}
