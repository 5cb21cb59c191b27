namespace Quorvane.Game;

/// <summary>The goods of a daily reward. The message has a meaning only if <see cref="hasError"/> is set.</summary>
public sealed class CollectDailyRewardResponse : QVServerMessage
{
    public CollectDailyRewardResponse() { }

    public CollectDailyRewardResponse(QVServerMessage failure) : base(failure.Message)
    {
        hasError = true;
        ErrorCode = failure.ErrorCode;
    }

    public bool hasError { get; }
    public QVCharacter? Character { get; set; }
    public List<QVItem> Items { get; } = [];
}
