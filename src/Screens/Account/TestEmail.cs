namespace Quorvane.Screens;

public static class TestEmail
{
    /// <summary>Keeps out only what can't be an address. Only the server's mail shows whether it is one.</summary>
    public static bool IsEmail(string? email) => email != null && email.Contains('@') && email.Contains('.');
}
