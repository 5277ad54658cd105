using Backend;

namespace TavinWendle;

// From the question for updates to unpacked files that wait.
public sealed partial class UpdatesManager
{
    private List<ClientUpdateDef> m_updatesList = [];
    private int m_zipsDownloadInProgresCount;
    private bool m_zipDownloadError;

    /// <summary>Asks for updates and fetches them.</summary>
    public void CheckAndDownloadUpdates()
    {
        if (State != ClientUpdateState.Idle)
        {
            return;
        }
        if (!IsTooEarly(UMFields.REQUEST_TIMESTAMP, CLIENT_UPDATES_CHECK_TIME))
        {
            State = ClientUpdateState.RequestUpdates;
            ClientUpdate.GetUpdatesList(AbTestController.GetTestGroup(), OnUpdatesListed);
        }
    }

    private static string ZipPathOf(ClientUpdateDef update) => $"{TEMP_DIR_PATH}/{update.Id}.zip";

    private static void RememberRequest() => Config.UserManager.Instance.SetValue(UMFields.REQUEST_TIMESTAMP, Clock.UtcNow);

    private void OnUpdatesListed(List<ClientUpdateDef>? updates)
    {
        if (updates is not { Count: > 0 })
        {
            State = ClientUpdateState.Idle;
            if (updates is not null)
            {
                RememberRequest();
            }
            return;
        }
        Log.Info($"UpdatesManager: Updates found: {updates.Count}");
        DeleteTempDir();
        m_updatesList = updates;
        m_zipsDownloadInProgresCount = updates.Count;
        m_zipDownloadError = false;
        foreach (ClientUpdateDef update in updates)
        {
            // An id becomes the name of a file, and nothing else.
            if (NetworkUtils.IsProven(update.Url) && !update.Id.Contains('/') && !update.Id.Contains('\\') && Files.PathIn(TEMP_DIR_PATH, update.Id) is not null)
            {
                NetworkUtils.Instance.UrlToFile(update.Url, ZipPathOf(update), OnZipDownloadCallback);
            }
            else
            {
                Log.Warning($"the update \"{update.Id}\" has no usable id, or comes from nobody knows where");
                OnZipDownloadCallback(false);
            }
        }
    }

    private void OnZipDownloadCallback(bool isOk)
    {
        m_zipDownloadError |= !isOk;
        if (--m_zipsDownloadInProgresCount > 0)
        {
            return;
        }
        if (!m_zipDownloadError)
        {
            RememberRequest();
            m_zipDownloadError = !ExpandZips();
        }
        if (m_zipDownloadError)
        {
            DeleteTempDir();
            State = ClientUpdateState.Idle;
            return;
        }
        PendingIds = string.Join(',', m_updatesList.Select(static update => update.Id));
        State = ClientUpdateState.ReadyToApply;
    }

    private bool ExpandZips()
    {
        State = ClientUpdateState.ZipsExpanding;
        foreach (ClientUpdateDef update in m_updatesList)
        {
            if (!UpdateArchive.Unzip(ZipPathOf(update), TEMP_DIR_PATH))
            {
                return false;
            }
            Files.Delete(ZipPathOf(update));
        }
        return true;
    }
}
