namespace Quorvane.Screens;

public static class TestEmail
{
    /// <summary>Keeps out only what can't be an address. Whether it is one, the server's mail shows.</summary>
    public static bool IsEmail(string? email) => email != null && email.Contains('@') && email.Contains('.');
}
