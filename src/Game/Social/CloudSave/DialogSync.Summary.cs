using System.Text;
using Config;

namespace TavinWendle;

// What the copy holds, in short.
public sealed partial class DialogSync
{
    private const int MostShown = 99;

    /// <summary>Such as "2d 14h 32m".</summary>
    public static string TimeSpanToString(TimeSpan time)
    {
        StringBuilder text = new();
        if (time.Days > 0)
        {
            text.Append(time.Days).Append(Translate("common.abbr.day")).Append(' ');
        }
        if (time.Hours > 0)
        {
            text.Append(time.Hours).Append(Translate("common.abbr.hour")).Append(' ');
        }
        return text.Append(time.Minutes).Append(Translate("common.abbr.minute")).ToString();
    }

    public static void SetCounterText(Text label, int count)
    {
        int shown = Math.Clamp(count, 0, MostShown);
        label.Value = shown < 10 ? $"x{shown}" : $"{shown}";
    }

    private static int CountOf(Container copy, CurrencyType currency) => copy.GetValue(UMFields.Balance(currency));

    private void Show(SavedGame game)
    {
        Container copy = game.Progress;
        SetTitle(Translate("dialog.sync.title"));
        Message.Value = Translate("dialog.sync.message");
        TitleSecond.Value = Translate("dialog.sync.timespan.mask").Replace("{0}", TimeSpanToString(m_def.PendingProgress!.TimeSpan), StringComparison.Ordinal);
        LabelLevel.Value = Translate("dialog.sync.label.level")
            .Replace("{0}", Translate(game.World.LocalizedNameKey), StringComparison.Ordinal)
            .Replace("{1}", game.Level, StringComparison.Ordinal);
        LabelResourses.Value = Translate("dialog.sync.label.resourses");
        LabelBoosters.Value = Translate("dialog.sync.label.boosters");
        LabelBtnLocal.Value = Translate("dialog.sync.btn.local");
        LabelBtnReplace.Value = Translate("dialog.sync.btn.replace");
        EvenLetters([LabelBtnLocal, LabelBtnReplace]);
        CountCoins.Value = $"{CountOf(copy, CurrencyType.Coin)}";
        CountStone.Value = $"{CountOf(copy, CurrencyType.SpecialStone)}";
        SetCounterText(CountGem, CountOf(copy, CurrencyType.VazaCrystal));
        SetCounterText(CountLightning, CountOf(copy, CurrencyType.VazaSaw));
        SetCounterText(CountJonh, CountOf(copy, CurrencyType.VazaJohn));
        SetCounterText(CountClonePiece, CountOf(copy, CurrencyType.BoosterClonePiece));
        SetCounterText(CountLevelUp, CountOf(copy, CurrencyType.BoosterLevelUp));
    }
}
