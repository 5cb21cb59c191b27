using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The proofs of a player's identity. Never leaves the server.</summary>
internal sealed class Account : QVObject
{
    public int AccountId { get; set; }
    public string Password { get; set; } = "";

    /// <summary>From the operator, for a player who has forgotten their own or lost the device.</summary>
    public string PasswordForOnce { get; set; } = "";
    public DateTime PasswordForOnceDate { get; set; }

    /// <summary>That password has let the player in. It stays until they register, should the answer be lost.</summary>
    public bool HasLetInOnce { get; set; }

    /// <summary>The number of wrong tries since the last right one, or since the last block.</summary>
    public int Failures { get; set; }
    public DateTime BlockedUntil { get; set; }

    /// <summary>A code that was sent to the player, and what it confirms.</summary>
    public string Code { get; set; } = "";
    public string CodePurpose { get; set; } = "";
    public DateTime CodeDate { get; set; }
    public int CodeFailures { get; set; }
}
