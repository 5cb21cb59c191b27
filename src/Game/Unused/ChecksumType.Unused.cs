/*
 * Tells two kinds of checksum apart; BuildKeyChecksum is the default value.
 */
namespace Quorvane.Game;

public enum ChecksumType
{
    BuildKeyChecksum, HardcodedChecksum,
}
