using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One kind of goods that a battle brought or cost, and how many there are now.</summary>
public sealed class SpoilColumn : Component
{
    private const double CountTime = 0.5;
    private const float MaxIconHeight = 48;

    private static readonly Color Waiting = Color.Of(74, 106, 148), Current = Color.Of(244, 249, 255),
        Finished = Color.Of(70, 208, 122);

    public Image icon = null!;
    public Label amount = null!;
    public Label title = null!;
    public Bar store = null!;
    public Label stock = null!;

    /// <summary>Everything that was won, even what didn't fit.</summary>
    private int won;

    private int gained, league, before, capacity;
    private bool isFull;

    public bool IsFinished { get; private set; }

    /// <summary>A full store takes only what fits.</summary>
    public void Prepare(Sprite? sprite, string name, int gain, int leagueShare, int stockBefore, int room)
    {
        won = gain;
        before = stockBefore;
        capacity = room;
        gained = Fitting(gain, stockBefore, room);
        isFull = gained < gain;
        // Nobody can say how much of the league's share a full store still took.
        league = isFull ? 0 : leagueShare;
        Name(sprite, name);
        icon.Alpha = 0.5f;
        amount.Color = Waiting;
        Write(0);
    }

    /// <param name="room">How much the store holds; 0 for what needs none.</param>
    private static int Fitting(int gain, int held, int room) => room > 0 ? Math.Clamp(room - held, 0, gain) : gain;

    public void ShowLoss(string sprite, string name, int lost, int stockBefore, int room)
    {
        gained = -lost;
        before = stockBefore;
        capacity = room;
        Name(Sprites.Current.Find(sprite), name);
        amount.Color = Markup.Red;
        Write(-lost);
    }

    /// <summary>A single column has the band for itself.</summary>
    public void Enlarge()
    {
        if (icon.Sprite is not { } sprite) return;
        var step = Math.Clamp((int)(MaxIconHeight / sprite.Height), 1, 4);
        icon.Object.GetOrAdd<LayoutElement>().PreferredWidth = sprite.Width * step;
        icon.Object.GetOrAdd<LayoutElement>().PreferredHeight = sprite.Height * step;
    }

    public IEnumerator<Wait> Count()
    {
        icon.Alpha = 1;
        if (!IsFinished) amount.Color = Current;
        for (var passed = 0.0; passed < CountTime && !IsFinished; passed += Clock.Current.Delta)
        {
            Write((int)(gained * passed / CountTime));
            yield return Wait.Frame;
        }
        Finish();
    }

    public void Finish()
    {
        if (IsFinished) return;
        IsFinished = true;
        icon.Alpha = 1;
        amount.Color = Finished;
        Write(gained);
    }

    /// <summary>Raises the column when the stock has grown by more than was promised, as on some days.</summary>
    public void Raise(int stockNow)
    {
        var more = stockNow - before - gained;
        if (capacity <= 0 || gained <= 0 || more <= 0) return;
        won += more;
        gained += more;
        if (IsFinished) Write(gained);
    }

    /// <summary>
    /// The extra half that members get, as far as it fits: part of what a member has won, or what others would get.
    /// </summary>
    public int MembersShare(bool isMember)
    {
        // A member has won the plain amount and half as much again.
        var plain = isMember ? (2 * won + 2) / 3 : won;
        return Fitting(plain / 2, before + plain, capacity);
    }

    private void Name(Sprite? sprite, string name)
    {
        icon.Sprite = sprite;
        title.Text = name;
        var hasStore = capacity > 0;
        stock.Object.Active = hasStore;
        store.Object.Active = hasStore;
    }

    private void Write(int counted)
    {
        var bonus = league > 0 && counted == gained
            ? string.Create(CultureInfo.InvariantCulture, $" <size=8><color=#ffb830>+{league}</color></size>")
            : "";
        amount.Text = (league > 0 ? Math.Min(counted, gained - league) : counted).ToString("+#,0;-#,0;0",
            LocalizationStringExtension.NumberCulture) + bonus;
        if (capacity <= 0) return;
        var held = Math.Min(before + counted, Math.Max(capacity, before));
        store.Value = (float)held / capacity;
        stock.Text = isFull && counted == gained
            ? "Storage Full".Translate()
            : held.ToString("#,0", LocalizationStringExtension.NumberCulture);
    }
}
