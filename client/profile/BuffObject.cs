namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The buffs or effects on a player, city, army or hero, as the server last sent them. Updates refill the same lists.
/// </summary>
public class BuffObject(string uid)
{
    public string UID { get; set; } = uid;
    public EFFECT_OBJECT_TYPE objtype { get; private set; } = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_NONE;
    public List<string> mBuffList { get; set; } = [];
    public List<int> mEffectList { get; set; } = [];

    /// <param name="at">The index of the object's type in the message.</param>
    public void SetData(int at, VarStore args)
    {
        mBuffList.Clear();
        mEffectList.Clear();
        objtype = (EFFECT_OBJECT_TYPE)args.GetInt(at++);
        switch ((QUERYTYPE)args.GetInt(at++))
        {
            case QUERYTYPE.ALL:
                SetAllData(ref at, args);
                break;
            case QUERYTYPE.BUFF:
                SetBuffData(ref at, args);
                break;
            case QUERYTYPE.EFFECT:
                SetEffectData(ref at, args);
                break;
        }
    }

    /// <summary>Reads pairs of effect and buff. A buff with several effects occurs several times.</summary>
    void SetAllData(ref int at, VarStore args)
    {
        for (var left = args.GetInt(at++); left > 0 && at + 1 < args.GetCount(); left--)
        {
            var effect = args.GetInt(at++);
            var buff = args.GetString(at++);
            if (effect != 0 && buff.Length > 0 && !mBuffList.Contains(buff))
                mBuffList.Add(buff);
        }
    }

    void SetBuffData(ref int at, VarStore args)
    {
        for (var left = args.GetInt64(at++); left > 0 && at < args.GetCount(); left--)
            if (args.GetString(at++) is { Length: > 0 } buff)
                mBuffList.Add(buff);
    }

    void SetEffectData(ref int at, VarStore args)
    {
        for (var left = args.GetInt(at++); left > 0 && at < args.GetCount(); left--)
            if (args.GetInt(at++) is var effect and not 0)
                mEffectList.Add(effect);
    }

    public virtual void Destroy()
    {
        UID = "";
        objtype = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_NONE;
        mBuffList.Clear();
        mEffectList.Clear();
    }
}

/// <summary>A buff and its effects. Not in use.</summary>
public sealed class BuffData(string buffID)
{
    public string BuffID { get; private set; } = buffID;
    public List<int> EffectIDs { get; } = [];

    public void Destroy()
    {
        BuffID = "";
        EffectIDs.Clear();
    }

    // ---------- not in use

    public void AddEffect(int effect) => EffectIDs.Add(effect);
}

/// <summary>An effect and the buff that causes it. Not in use.</summary>
public sealed class EffectData
{
    public int EffectID { get; private set; }
    public string BuffID { get; private set; } = "";

    public void SetData(ref int at, VarStore args) => (EffectID, BuffID) = (args.GetInt(at++), args.GetString(at++));

    public void Destroy() => EffectID = 0;
}
