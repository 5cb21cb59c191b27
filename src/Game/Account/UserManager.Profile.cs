namespace Quorvane.Game;

public partial class UserManager
{
    public void SetGenderType(DownloadDelegate? done, GenderType gender) =>
        Call("/UserService/SetGenderType").With("genderType", (int)gender).Token().Post().Read<QVUser>("User", Replace)
            .Refused<QVUser>("User", Replace).Send(Named(done));

    public void SetRaceType(DownloadDelegate? done, RaceType race) =>
        Call("/UserService/SetRaceType").With("raceType", (int)race).Token().Post().Read<QVUser>("User", Replace)
            .Refused<QVUser>("User", Replace).Send(Named(done));

    /// <summary>Switches one of the player's own flags.</summary>
    public void SetUserStatusState(UserStatus status, bool isOn, Action<QVServerMessage?>? done = null) =>
        Call(isOn ? "/UserService/AddStatus" : "/UserService/RemoveStatus", "AddStatus").With("userStatus", (int)status)
            .CheckedByLogin().Token()
            .Read<QVUser>("User", newest =>
            {
                user.UserStatus = newest.UserStatus;
                user.MapDayFromUser(newest);
            }).Send(done);

    // The game has chosen these values itself, so nothing is read from the answers.
    public void UpdateTutorialStep(int step) => UpdateServer("/UserService/SetTutorialStatus", "tutorialStatus", step);
    public void UpdateTutorialTipStatus(long tips) => UpdateServer("/UserService/SetTipStatus", "tipStatus", tips);
    public void UseAchievementIcon(int achievementId) =>
        UpdateServer("/UserService/UseIconForAchievement", "achievementId", achievementId);

    public void UpdateUserLanguageKey(string languageKey, Action<QVServerMessage?>? done) =>
        UpdateServer("/UserService/UpdateUserLanguageKey", "languageKey", languageKey, done);

    private void UpdateServer(string path, string field, object value, Action<QVServerMessage?>? done = null) =>
        CallByPath(path).With(field, value).Token().Post().Send(done);
}
