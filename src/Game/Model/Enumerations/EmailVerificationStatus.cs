/*
 * Orders the states of an email address from None to verified.
 */
namespace Quorvane.Game;

public enum EmailVerificationStatus
{
    None, IsEmailInvalid, IsEmailValid, IsEmailVerified,
}
