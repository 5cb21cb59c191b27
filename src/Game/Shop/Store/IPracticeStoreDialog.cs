namespace Quorvane.Game;

/// <summary>Asks whether to buy, and says what the store still gives this week.</summary>
public interface IPracticeStoreDialog
{
    bool IsOpen();
    void Ask(StoreProduct product, Action<bool> answer);
}
