namespace TavinWendle;

// A tap on a world: it opens at once, or after it was fetched.
public sealed partial class DialogMiniMap
{
    /// <summary>The button inside an entry was clicked.</summary>
    public void OnClick(MiniMapItem item)
    {
        if (m_isClick)
        {
            return;
        }
        GameSoundManager.PlayButtonClickEffect();
        DialogLoading.CreateAndShow();
        m_scene = item.Scene;
        BundleName.Key key = BundleName.KeyByScene(m_scene);
        switch (BundleLoader.Instance.GetState(key))
        {
            case BundleDefState.Completed:
                OpenScene(key);
                break;
            case BundleDefState.Progress:
                DialogLoading.Hide();
                break;
            case BundleDefState.Missing when BundleLoader.Instance.IsCached(m_scene):
                OpenScene(key);
                break;
            case BundleDefState.Missing when NetworkUtils.Instance.CheckInternetConnection(true):
                Run(BundleLoader.Instance.LoadSizeAsync(key, result =>
                {
                    if (result.IsOk)
                    {
                        m_isClick = true;
                        AskForDownload(key);
                    }
                    else
                    {
                        ShowFailure(result);
                    }
                }));
                break;
            default:
                m_scene = Scenes.Unknown;
                DialogLoading.Hide();
                break;
        }
    }

    private void OpenScene(BundleName.Key key) => BundleLoader.Instance.Load(key, result =>
    {
        if (result.IsOk)
        {
            DialogLoading.Hide();
            OnButtonClose();
        }
        else
        {
            ShowFailure(result);
        }
    }, false);

    private void AskForDownload(BundleName.Key key)
    {
        string size = BundleLoader.Instance.GetFullSize(key, true);
        DialogMessageBox.CreateAndShow()
            .AddTitle(Translate("dialog.miniMap.loading.title"))
            .SetMessage(Translate("dialog.miniMap.loading.message").Replace("{0}", size, StringComparison.Ordinal))
            .AddButton(new DialogButtonDef { Text = Translate("common.btn.cancel") })
            .AddButton(new DialogButtonDef { ButtonType = DialogButtonType.Blue }, () => Download(key))
            .AddCallbackOnEvent(DialogState.EndShowAnimation, DialogLoading.Hide)
            .AddCallbackOnEvent(DialogState.EndHideAnimation, () =>
            {
                m_scene = Scenes.Unknown;
                m_isClick = false;
            });
    }

    /// <summary>From the first byte on the entry itself shows how far it is.</summary>
    private void Download(BundleName.Key key)
    {
        DialogLoading.CreateAndShow();
        Tweens.Sequence(m_loadingId).Then(() =>
        {
            if (BundleLoader.Instance.GetState(key) == BundleDefState.Progress)
            {
                StopWaiting();
            }
        }).Delay(0.1f).Loops(int.MaxValue);
        BundleLoader.Instance.Load(key, result =>
        {
            StopWaiting();
            if (!result.IsOk)
            {
                StandardDialogsFactory.ShowError(BundleLoadErrorParser.BuildLocalizedMessage(result));
            }
        }, false);
    }

    private void StopWaiting()
    {
        if (Tweens.Kill(m_loadingId) > 0)
        {
            DialogLoading.Hide();
        }
    }

    private void ShowFailure(BundleLoadResult result)
    {
        m_scene = Scenes.Unknown;
        StandardDialogsFactory.ShowError(BundleLoadErrorParser.BuildLocalizedMessage(result));
        DialogLoading.Hide();
    }
}
