namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The buffs or effects on a player, city, army or hero, as the server last sent them. Updates refill the same lists.
/// </summary>
public class BuffObject(string uid)
{
    public string UID { get; set; } = uid;

    /// <summary>The ids of the buffs.</summary>
    public List<string> mBuffList { get; set; } = [];

    /// <summary>The ids of the effects.</summary>
    public List<int> mEffectList { get; set; } = [];

    /// <summary>
    /// Replaces all buffs and effects with those of a message. A message can contain only buffs or only effects,
    /// depending on what the client has asked for.
    /// </summary>
    public void SetData(BuffList answer)
    {
        mBuffList.Clear();
        mEffectList.Clear();
        objtype = answer.Kind;
        SetAllData(answer);
        SetBuffData(answer);
        SetEffectData(answer);
    }

    /// <summary>
    /// Adds the buffs from a list of effects. A buff with several effects is in that list several times, but added
    /// once.
    /// </summary>
    void SetAllData(BuffList answer)
    {
        foreach (var entry in answer.All)
            if (entry.Effect != 0 && entry.Buff.Length > 0 && !mBuffList.Contains(entry.Buff))
                mBuffList.Add(entry.Buff);
    }

    /// <summary>Adds the buffs of a message to the list.</summary>
    void SetBuffData(BuffList answer) => mBuffList.AddRange(answer.Buffs.Where(static buff => buff.Length > 0));

    /// <summary>Adds the effects of a message to the list.</summary>
    void SetEffectData(BuffList answer) => mEffectList.AddRange(answer.Effects.Where(static effect => effect != 0));

    public virtual void Destroy()
    {
        UID = "";
        objtype = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_NONE;
        mBuffList.Clear();
        mEffectList.Clear();
    }

    // ---------- not in use

    /// <summary>The kind of object that has the buffs, such as a player or a city.</summary>
    public EFFECT_OBJECT_TYPE objtype { get; private set; } = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_NONE;
}
