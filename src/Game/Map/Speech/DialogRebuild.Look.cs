using System.Globalization;

namespace TavinWendle;

// What the bubble shows, and how it comes and goes.
public partial class DialogRebuild
{
    private const int PricesInFirstLine = 2;

    private static readonly Color s_missing = new(0.929f, 0.110f, 0.141f);

    private readonly Sight m_sight = new();
    private readonly PaperLook m_paper = new();
    private DialogRebuildMode m_openedFor;

    public void Init(DialogRebuildDef def)
    {
        GameSoundManager.PlayPoupsEffect();
        IsClosed = false;
        if (def.Mode != DialogRebuildMode.Shop)
        {
            m_openedFor = def.Mode;
        }
        Def = def;
        PricesPanelLine1.Active = def.Mode != DialogRebuildMode.Hello && def.Prieces.Count > 0;
        PricesPanelLine2.Active = def.Prieces.Count > PricesInFirstLine;
        RemoveRows(PricesPanelLine1);
        RemoveRows(PricesPanelLine2);
        for (int i = 0; i < def.Prieces.Count; i++)
        {
            AddRow(def.Prieces[i], i < PricesInFirstLine ? PricesPanelLine1 : PricesPanelLine2);
        }
        ShowWords();
        m_paper.Toggle(Button.Host, def.IsDear);
        if (def.Mode == DialogRebuildMode.Claim)
        {
            SetCameraTouch(false);
        }
        Show();
    }

    private static void RemoveRows(SceneObject line)
    {
        foreach (SceneObject row in line.Children)
        {
            if (row.GetComponent<EmptyImage>() is { } icon)
            {
                icon.FastDestroy();
            }
            else
            {
                row.Destroy();
            }
        }
    }

    private void AddRow(Price price, SceneObject line)
    {
        const float LongestSide = 50;
        bool canPay = CurrencyHelper.IsEnoughtForPayment(price.Currency, price.Amount, out int missing);
        if (Def.Mode == DialogRebuildMode.Hello || (Def.Mode == DialogRebuildMode.Shop && canPay))
        {
            return;
        }
        SceneObject made = ResourcesManager.Instance.Load<SceneObject>("Map/UI/DialogRebuildPrice")!.Copy(line);
        DialogRebuildPrice row = made.GetComponent<DialogRebuildPrice>()!;
        row.Init(Def.Mode == DialogRebuildMode.Shop ? price with { Amount = Math.Abs(missing) } : price, slashMode: Def.Mode == DialogRebuildMode.Create);
        if (Def.Mode == DialogRebuildMode.Rebuild && !canPay)
        {
            row.SetColor(s_missing);
            Tweens.Sequence().Then(made.ScaleTo(1.1f, 0.6f)).Then(made.ScaleTo(1, 0.5f)).Loops(4);
        }
        else if (Def.Mode == DialogRebuildMode.Create)
        {
            EmptyImage.FastInstantiate("Dialog/iconDialogArrow", line);
            EmptyImage.FastInstantiate(Def.ProducedResource.Currency, line).GetComponent<LayoutItem>()?.Preferred = new Vector2(LongestSide);
        }
    }

    private void ShowWords()
    {
        Localizator texts = Localizator.Instance;
        Def.Text = (Def.Words?.Invoke() ?? Def.Text).Replace("\\n", "\n", StringComparison.Ordinal);
        CoinOnButton?.Active = Def.Mode == DialogRebuildMode.Shop;
        string title = Def.Text;
        string? answer = Def.BtnText;
        switch (Def.Mode)
        {
            case DialogRebuildMode.Rebuild:
                answer = answer is { Length: 0 } ? "REBUILD" : answer;
                break;
            case DialogRebuildMode.Shop:
                title = "$dialog.rebuild.shop.text";
                CurrencyHelper.TryPay(Def.Prieces, true, true, out int coins, Analytics);
                answer = coins.ToString(CultureInfo.InvariantCulture);
                break;
            case DialogRebuildMode.Hello:
                title = title.Length == 0 ? "Hi there!" : title;
                Button.Host.Active = !string.IsNullOrEmpty(answer);
                break;
            case DialogRebuildMode.Unknown:
                throw new ArgumentOutOfRangeException(nameof(Def), "a bubble needs a mode");
        }
        Title.Value = Translated(title);
        Title.LineSpacing = texts.IsAsian ? 12 : Title.Value.Any(IsVietnamese) ? 0 : -11;
        ButtonLabel.Value = Translated(answer ?? "");

        string Translated(string text) => text.StartsWith('$') ? texts.Get(text[1..]) : text;

        // These letters have marks above and below, or two above.
        static bool IsVietnamese(char letter) => letter is >= 'Ạ' and <= 'ỹ';
    }

    private void Show()
    {
        Tweens.Kill(m_animationId);
        IsShowAnimationCompleted = false;
        m_sight.Begin();
        Host.Scale = new Vector3(1, 0.5f, 1);
        CanvasGroup.Alpha = 0;
        Button.Interactable = true;
        Host.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Id(m_animationId);
        CanvasGroup.FadeTo(1, 0.225f).Id(m_animationId).OnEnd(() => IsShowAnimationCompleted = true);
    }

    private void Hide(Action onHidden)
    {
        const float SecondsUntilTold = 0.225f;
        SceneObject whole = Host.Parent ?? Host;
        Tweens.Kill(m_animationId);
        CanvasGroup.TakesPointer = false;
        Host.ScaleTo(new Vector3(1, 0.6f, 0), 0.3f).Ease(Ease.InBack);
        Tweens.Sequence().Delay(0.15f).Then(CanvasGroup.FadeTo(0, 0.135f)).OnEnd(() =>
        {
            whole.Active = false;
            whole.Destroy(1);
        });
        Tweens.After(SecondsUntilTold, onHidden);
    }

    /// <summary>Shows where the answer is.</summary>
    private void PulseButton()
    {
        const float Seconds = 1.1f;
        if (m_isStartAnimationBublb)
        {
            return;
        }
        m_isStartAnimationBublb = true;
        Tweens.Kill(m_sequenceBulb);
        SceneObject button = Button.Host;
        Tweens.Sequence(m_sequenceBulb).Then(button.ScaleTo(0.95f, 0.1f)).Then(button.ScaleTo(1.1f, Seconds).Ease(Ease.OutElastic));
        Later(Seconds, () => m_isStartAnimationBublb = false);
    }
}
