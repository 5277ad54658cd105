/*
 * Lets several souls stand under one key as a single PieceSoul. Type queries ask the members in
 * order of arrival, the first match answers, and the container itself is the fallback. Uniqueness
 * rests on PieceSoul.Equals, which compares classes only, so Contains and Remove match by class
 * and not by instance.
 */
using System.Text;

namespace TavinWendle;

/// <summary>Several souls on one key, at most one of each class, in the order in which they came.</summary>
public class MultiSoul : PieceSoul
{
    public List<PieceSoul> SoulsContainer { get; } = [];

    /// <summary>Refuses a soul whose class is already here.</summary>
    public virtual bool AddSoul(PieceSoul soul)
    {
        if (SoulsContainer.Contains(soul))
        {
            return false;
        }

        SoulsContainer.Add(soul);
        return true;
    }

    /// <summary>Removes the member of the soul's class.</summary>
    public virtual bool RemoveSoul(PieceSoul soul) => SoulsContainer.Remove(soul);

    public override PieceSoul Clone()
    {
        MultiSoul copy = new();
        foreach (PieceSoul soul in SoulsContainer)
        {
            copy.AddSoul(soul.Clone());
        }

        // Members are cloned one by one, while the container's own definition and entity are
        // handed on as they are.
        return CloneAs(copy);
    }

    public override bool IsHasType<T>()
    {
        foreach (PieceSoul soul in SoulsContainer)
        {
            if (soul.IsHasType<T>())
            {
                return true;
            }
        }

        return this is T;
    }

    public override T? GetSoulForType<T>() where T : class
    {
        foreach (PieceSoul soul in SoulsContainer)
        {
            // Asks the member instead of casting it, so a member that is itself a container can
            // answer for its own members.
            if (soul.IsHasType<T>())
            {
                return soul.GetSoulForType<T>();
            }
        }

        return this as T;
    }

    /// <summary>
    /// Returns a new list, so a caller can walk it while souls are added or removed.
    /// </summary>
    public override List<PieceSoul> GetSoulsList() => [.. SoulsContainer];

    /// <summary>
    /// Compares by reference, unlike AddSoul and RemoveSoul: another soul of the same class does
    /// not count.
    /// </summary>
    public override bool IsHasSoul(PieceSoul soul) => SoulsContainer.Any(member => member.IsHasSoul(soul)) || base.IsHasSoul(soul);

    public override void CreateGraphicsForPiece(Piece? piece)
    {
        foreach (PieceSoul soul in SoulsContainer)
        {
            soul.CreateGraphicsForPiece(piece);
        }
    }

    public override List<T> GetLogicProcessesByType<T>()
    {
        List<T> processes = [];
        foreach (PieceSoul soul in SoulsContainer)
        {
            // Members without a process return null, which fails the type test and is skipped.
            if (soul.GetLogicProcess() is T process)
            {
                processes.Add(process);
            }
        }

        return processes;
    }

    public override string ToString()
    {
        StringBuilder text = new("{ \n");
        foreach (PieceSoul soul in SoulsContainer)
        {
            text.Append(soul).Append('\n');
        }

        return text.Append(" }").ToString();
    }
}
