namespace Ordovan.GameLogic.Service;

/// <summary>
/// What a service, a window or a part of one listens to, follows and keeps, until <see cref="End"/>. After a lost connection
/// each of them hears by itself what has changed meanwhile.
/// </summary>
public sealed class Subscriptions
{
    static readonly EventDefine[] purse =
    [
        EventDefine.CapitalRecord_Change, EventDefine.MaterialInfoDataView_Change, EventDefine.ResourceRecord_Change, EventDefine.OnWorldTrendChange,
    ];

    readonly List<Action> endings = [];

    /// <summary>Events of the whole game.</summary>
    public void Listen(EventDefine id, OnEventDelegate handler)
    {
        API.Event.Add(id, handler);
        AtEnd(() => API.Event?.Remove(id, handler));
    }

    /// <summary>An answer of the server, or some news. The next value that is read is the first one behind its number.</summary>
    public void Receive(Answer answer, NetReciveManager.OnCustom handler) => Receive(answer.Message, args =>
    {
        const int numberAt = 2;
        if (args.GetCount() <= numberAt || args.GetInt(numberAt) != answer.Number) return;
        args.Position = numberAt + 1;
        handler(args);
    });

    /// <summary>A whole message of the server.</summary>
    public void Receive(int message, NetReciveManager.OnCustom handler)
    {
        API.Recived.RegistCustomCallback(message, handler);
        AtEnd(() => API.Recived?.UnRegistCustomCallback(message, handler));
    }

    /// <summary>A property of the player; at once too when asked for.</summary>
    public void Follow(string property, Action changed, bool now = false)
    {
        API.Role.BindProp(property, changed, now);
        AtEnd(() => API.Role?.UnBindProp(property, changed));
    }

    /// <summary>
    /// A record that the server keeps: fills it, and keeps it current. The handler hears of each row, also of those that are
    /// there already.
    /// </summary>
    public void Keep<TRecord, T>(ServerRecord<TRecord, T> record, DelegateFunction<TRecord, T>? changed = null)
        where TRecord : ServerRecord<TRecord, T> where T : class, new()
    {
        record.Begin(changed);
        AtEnd(() => record.End(changed));
    }

    /// <summary>The same for whoever shows the whole record anew: he hears in the frame after a change, once for all rows.</summary>
    public void Keep<TRecord, T>(ServerRecord<TRecord, T> record, Action changed)
        where TRecord : ServerRecord<TRecord, T> where T : class, new()
    {
        OnNextEnterFrameDelegate show = _ => changed();
        DelegateFunction<TRecord, T> told = (_, _, _, _) => API.NextFrame.Next(show);
        Keep(record);
        record.RegistCallback(told);
        AtEnd(() =>
        {
            record.UnRegistCallback(told);
            API.NextFrame?.Remove(show);
        });
    }

    /// <summary>A view of the server, such as the player's heroes.</summary>
    public void Keep<T>(DataView<T> view, ViewFunction<T>? changed = null) where T : class, new()
    {
        view.Begin(changed);
        AtEnd(() => view.End(changed));
    }

    /// <summary>The player has more or less of something, or a new era sells him more. Heard in the next frame, once for all of it.</summary>
    public void FollowPurse(Action changed)
    {
        OnNextEnterFrameDelegate show = _ => changed();
        foreach (var change in purse) Listen(change, _ => API.NextFrame.Next(show));
        AtEnd(() => API.NextFrame?.Remove(show));
    }

    /// <summary>Asks the server something now, and again on a new day, and when the player is back after a lost connection.</summary>
    public void Request(Action send)
    {
        send();
        Listen(EventDefine.Day_Begun, _ => send());
        API.Role.Back.Add(send);
        AtEnd(() => API.Role?.Back.Remove(send));
    }

    /// <summary>Events of a list, a panel or a service of its own kind.</summary>
    public void Hear(IEventDispatcher from, int type, OnBubbleEventHandler handler)
    {
        from.AddEventListener(type, handler);
        AtEnd(() => from.RemoveEventListener(type, handler));
    }

    /// <summary>For what the operations above do not cover.</summary>
    public void AtEnd(Action end) => endings.Add(end);

    public void End()
    {
        foreach (var end in endings) end();
        endings.Clear();
    }
}
