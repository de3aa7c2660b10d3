namespace Outside.Battle;

/// <summary>
/// The handles of battles, their teams and figures. A handle contains the number of the battle, its place in the list,
/// whether a team or a figure is meant, and which one. Numbers of battles only begin again after two billion battles,
/// so an old handle finds nothing.
/// </summary>
sealed class Handles
{
    const int NumberShift = 32;
    const int SlotShift = 16;
    const int MaxBattles = 1 << (NumberShift - SlotShift);
    const long BattleBits = ~0xFFFFL;
    const int TeamMark = 0x8000;
    const int FigureMark = 0x4000;
    const int IndexBits = 0x3FFF;

    readonly Lock writeLock = new();
    volatile (long Handle, Fight? Fight)[] battles = [];
    int lastNumber;

    public long Add(Fight fight)
    {
        lock (writeLock)
        {
            var slot = Array.FindIndex(battles, static battle => battle.Fight is null);
            if (slot < 0)
                slot = battles.Length;
            if (slot >= MaxBattles)
                return 0;
            lastNumber = lastNumber == int.MaxValue ? 1 : lastNumber + 1;
            var handle = (long)lastNumber << NumberShift | (long)slot << SlotShift;
            // Copy the list instead of changing it, because other threads may be reading it.
            var next = new (long, Fight?)[Math.Max(battles.Length, slot + 1)];
            battles.CopyTo(next, 0);
            next[slot] = (handle, fight);
            battles = next;
            return handle;
        }
    }

    public void Remove(long handle)
    {
        lock (writeLock)
        {
            if (Fight(handle) is null)
                return;
            var next = battles.ToArray();
            next[SlotOf(handle)] = default;
            battles = next;
        }
    }

    public Fight? Fight(long handle)
    {
        var all = battles;
        var slot = SlotOf(handle);
        return slot < all.Length && all[slot].Handle == (handle & BattleBits) ? all[slot].Fight : null;
    }

    public Team? Team(long handle)
    {
        if ((handle & TeamMark) == 0 || Fight(handle) is not { } fight)
            return null;
        foreach (var team in fight.Teams)
            if (team.Place == (handle & IndexBits))
                return team;
        return null;
    }

    public Figure? Figure(long handle)
    {
        if ((handle & FigureMark) == 0 || Fight(handle) is not { } fight)
            return null;
        var index = handle & IndexBits;
        return index < fight.Figures.Length ? fight.Figures[index] : null;
    }

    public static long OfTeam(long battle, int place) => battle & BattleBits | TeamMark | (uint)place;

    public static long OfFigure(long battle, int index) => battle & BattleBits | FigureMark | (uint)index;

    static int SlotOf(long handle) => (int)(handle >> SlotShift & (MaxBattles - 1));
}
