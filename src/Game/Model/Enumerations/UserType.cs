/*
 * Classifies users by role or state. A user has one of these, as the numbers aren't bits: Banned,
 * 3, equals Verified | Administrator. The number 7 has no name.
 */
namespace Quorvane.Game;

public enum UserType
{
    Unverified = 0, Verified = 1, Administrator = 2, Banned = 3, Backer = 4, Mission = 5, UserTypePaying = 6,
    UserTypeAlliance = 8, UserTypeModerator = 9, UserTypeTemplate = 10, UserTypeCommunityManager = 11, SyncUser = 12,
    UserTypeDesigner = 13, UserTypeLiveOps = 14, UserTypeTest = 15, UserTypeDisabled = 16, UserTypeRobot = 17,
    UserTypeSocial = 18,
}
