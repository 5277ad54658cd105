using TavinWendle;
using TavinWendle.Engine;

namespace Config;

/// <summary>
/// Owns one tree, knows where it is stored and when it is written. A saving has two steps: the text is prepared,
/// and written by the next saving or when somebody insists.
/// </summary>
public class ConfigHandler
{
    private const string Name = "config";
    private const float SaveDelay = 0.01f;
    private const float LongestWait = 1;

    private readonly string m_saveTweenId = UniqueAnimationId.Get();
    private readonly string m_writeTweenId = UniqueAnimationId.Get();
    private readonly List<string> m_saveQueue = [];
    private Container m_data = new();
    private string m_currentSaveReady = "";
    private DateTime m_lastSaveTimestamp = DateTime.MinValue;
    private bool m_isSaveInProgress;

    public ConfigHandler(bool encoded, AutoSaveMode autoSaveMode)
    {
        Encoded = encoded;
        AutoSaveMode = autoSaveMode;
        Watch(m_data);
    }

    /// <summary>The stored text is scrambled.</summary>
    public bool Encoded { get; }

    public AutoSaveMode AutoSaveMode { get; protected set; }

    public Container Data
    {
        get => m_data;
        set => m_data = value;
    }

    /// <summary>The key under which the text is stored. Without one nothing is saved by itself.</summary>
    public string FilePath { get; set; } = "";

    protected bool IsSaveScheduled { get; private set; }

    protected bool IsTextWaiting => m_currentSaveReady.Length > 0;

    /// <summary>Reads a new tree. After a fault it is empty, and its changes are not saved by themselves.</summary>
    public bool LoadFromString(string s)
    {
        m_data = new Container();
        try
        {
            m_data.Deserialize(XmlText.Parse(Encoded ? CipherUtility.Decrypt(s) : s));
        }
        catch (Exception error)
        {
            Log.Warning($"Can't load config (path: '{FilePath}') error: {error.Message}\n {error.StackTrace} ");
            m_data = new Container();
            return false;
        }
        Watch(m_data);
        return true;
    }

    public bool LoadFromFile(string fullFilePath)
    {
        if (!PlayerPrefsFileSystem.Instance.IsFileExists(fullFilePath))
        {
            return false;
        }
        FilePath = fullFilePath;
        string? text = PlayerPrefsFileSystem.Instance.LoadFromFile(fullFilePath);
        if (string.IsNullOrEmpty(text))
        {
            return false;
        }
        return LoadFromString(text);
    }

    public virtual void OnContainerContentChanged(string name)
    {
        m_saveQueue.Add(name);
        TrySave(m_saveQueue, allowSkipIfSingleField: true);
    }

    /// <summary>Writes what was prepared before and prepares the present text, or puts both off for a moment.</summary>
    public virtual void TrySave(List<string> saveQueueCopy, bool allowSkipIfSingleField)
    {
        if (saveQueueCopy.Count == 0 || AutoSaveMode == AutoSaveMode.Disabled || FilePath.Length == 0 || m_isSaveInProgress)
        {
            return;
        }
        if (AutoSaveMode == AutoSaveMode.Delayed)
        {
            if (IsSaveScheduled)
            {
                return;
            }
            double sinceLastSave = Math.Abs((Clock.UtcNow - m_lastSaveTimestamp).TotalSeconds);
            if (sinceLastSave < SaveDelay || (allowSkipIfSingleField && saveQueueCopy.Count == 1))
            {
                Schedule(saveQueueCopy);
                return;
            }
        }
        SaveToStorage();
        saveQueueCopy.Clear();
        m_isSaveInProgress = true;
        try
        {
            Save();
        }
        finally
        {
            m_isSaveInProgress = false;
        }
    }

    /// <summary>Writes the prepared text.</summary>
    public void SaveToStorage()
    {
        if (!IsTextWaiting)
        {
            return;
        }
        Write(FilePath, m_currentSaveReady);
        m_currentSaveReady = "";
        AfterSave();
    }

    public void AfterSave()
    {
        Tweens.Kill(m_saveTweenId);
        IsSaveScheduled = false;
        m_lastSaveTimestamp = Clock.UtcNow;
    }

    /// <summary>Prepares the text for this key; nothing is written yet.</summary>
    public bool SaveToFile(string fullFilePath)
    {
        string text = ToString();
        FilePath = fullFilePath;
        m_currentSaveReady = Encoded ? CipherUtility.Encrypt(text) : text;
        return true;
    }

    /// <summary>Prepares the text; nothing is written yet.</summary>
    public virtual bool Save()
    {
        if (FilePath.Length == 0)
        {
            throw new InvalidOperationException("Filename is not specified!");
        }
        SaveToFile(FilePath);
        AfterSave();
        WriteSoon();
        return true;
    }

    protected virtual void Write(string path, string text) => PlayerPrefsFileSystem.Instance.SaveToFile(path, text);

    public override string ToString() => m_data.Serialize(Name);

    /// <summary>From now on changes of the tree are saved.</summary>
    protected void Watch(Container data) => data.OnContainerContentChanged += OnContainerContentChanged;

    // When nothing changes any more, the last text would wait for ever.
    private void WriteSoon()
    {
        if (AutoSaveMode == AutoSaveMode.Delayed)
        {
            Tweens.Kill(m_writeTweenId);
            Tweens.After(LongestWait, () =>
            {
                if (!IsSaveScheduled)
                {
                    SaveToStorage();
                }
            }).Id(m_writeTweenId).RealTime();
        }
    }

    private void Schedule(List<string> saveQueue)
    {
        IsSaveScheduled = true;
        Tweens.Kill(m_saveTweenId);
        Tweens.After(SaveDelay, () =>
        {
            IsSaveScheduled = false;
            TrySave(saveQueue, allowSkipIfSingleField: false);
        }).Id(m_saveTweenId).RealTime();
    }
}
