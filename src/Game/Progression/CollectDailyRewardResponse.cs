namespace Quorvane.Game;

/// <summary>What a daily reward has brought. Its message means something only when <see cref="hasError"/> is set.</summary>
public sealed class CollectDailyRewardResponse : QVServerMessage
{
    public CollectDailyRewardResponse() { }

    public CollectDailyRewardResponse(QVServerMessage failure) : base(failure.Message) => (hasError, ErrorCode) = (true, failure.ErrorCode);

    public bool hasError { get; }
    public QVCharacter? Character { get; set; }
    public List<QVItem> Items { get; } = [];
}
