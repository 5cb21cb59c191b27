/*
 * Names the kinds of activity that are reported, from battles to friend requests. The converter
 * writes them to JSON by name, so renaming a member changes the JSON, while reordering does not.
 */
using System.Text.Json.Serialization;

namespace Quorvane.Game;

[JsonConverter(typeof(JsonStringEnumConverter))]
public enum ActivityType
{
    None, Replay, Application, Joined, MembershipChanged, Invited, Donated, Reward, RewardCollected, DeviceLogin,
    MarketListed, MarketSold, MarketExpired, RewardPending, Unfriended, BattleMatched, BattleLoadProgress,
    AllianceSettingsUpdated, AllianceQualified, Actioned, ModelUpdate, FriendRequestDecline, FriendRequestAccept,
    AllianceAnnouncement, ReloadUserData, FriendRequestCancel, Gift, MessageOnHold, UpdateSyncData, EngagementEvent,
}
