/*
 * Names three kinds of write; CREATE is 0 and so the default.
 */
namespace Quorvane.Game;

public enum ConcurrencyTransactionOperation
{
    CREATE, UPDATE, DELETE,
}
