namespace Quorvane.Game;

public partial class UserManager
{
    private List<QVUser> userSearchResults = [];

    /// <summary>The players whom the last search found.</summary>
    public List<QVUser> GetUserSearchResults() => [.. userSearchResults];

    public void SearchUsers(string searchText, QVSDownloadCompletionHandler? handler)
    {
        userSearchResults = [];
        Call("/UserService/SearchUsers").With("searchString", searchText).Token()
            .Read<UserContainer>("Users", found => userSearchResults = found.users).Send(Named(handler, "SearchUsers"));
    }
}
