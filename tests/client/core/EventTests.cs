/*
 * Checks two ways to deliver events: a bus keyed by event number, which hands a store of values to
 * its handlers, and a dispatcher that belongs to one object and passes an event object. Handlers
 * write into the shared list heard, so each test can compare which of them ran and in what order.
 * The cases are those where the set of handlers or the payload changes while an event is being
 * delivered.
 */
using Ordovan.Core.Var;
using Ordovan.GameLogic.Event;
using Ordovan.Launch.Event;
using Xunit;

namespace ClientTests.Core;

/// <summary>Tests of events for the whole game, and of events of single objects.</summary>
public class EventTests : ClientTest
{
    readonly List<string> heard = [];

    [Fact]
    public void A_failing_handler_is_logged_and_the_others_still_run()
    {
        Expect("ObjectListenerEvent::Send broken EventID = Scene_Switch");
        var bus = new ObjectListenerEvent();
        var data = new VarStore();
        data.AddInt(5);
        OnEventDelegate last = e => heard.Add("last " + e.data!.GetInt(0));
        bus.Add(EventDefine.Scene_Switch, _ => throw new InvalidOperationException("broken"));
        bus.Add(EventDefine.Scene_Switch, _ =>
        {
            heard.Add("first");
            bus.Remove(EventDefine.Scene_Switch, last);
        });
        bus.Add(EventDefine.Scene_Switch, last);

        // The handler last is removed during this send, yet it still runs in it, so changes to the
        // list count from the next send.
        bus.Send(EventDefine.Scene_Switch, data);

        Assert.Equal(["first", "last 5"], heard);
        // A send that reached handlers empties the store, so its count falls from 1 to 0. Of three
        // handlers two remain.
        Assert.Equal((0, 2), (data.GetCount(), bus.Count));
    }

    [Fact]
    public void An_event_without_handlers_keeps_its_payload()
    {
        var data = new VarStore();
        data.AddInt(5);

        new ObjectListenerEvent().Send(EventDefine.OnClickTile, data);

        Assert.Equal(1, data.GetCount());
    }

    [Fact]
    public void Each_handler_of_an_object_reads_the_payload_from_its_start()
    {
        const int changed = 7;
        const int closed = 8;
        var source = new EventDispatcher();
        var data = new VarStore();
        data.AddInt(1);
        data.AddInt(2);
        void ReadOne(BubbleEventBase e) => heard.Add("one " + ((BubbleEvent)e).data!.GetInt());
        void ReadBoth(BubbleEventBase e)
        {
            var values = ((BubbleEvent)e).data!;
            heard.Add($"both {values.GetInt()} {values.GetInt()}");
            source.RemoveEventListener(changed, ReadOne);
        }
        source.AddEventListener(changed, ReadBoth);
        // The second registration must have no effect: each dispatch yields "both 1 2" once.
        source.AddEventListener(changed, ReadBoth);
        source.AddEventListener(changed, ReadOne);

        // ReadBoth moves the read position past both numbers, but ReadOne still gets 1 after it.
        Assert.True(source.DispatchEvent(new BubbleEvent(changed, data)));
        Assert.True(source.DispatchEvent(new BubbleEvent(changed, data)));
        Assert.False(source.DispatchEvent(new BubbleEvent(closed)));

        Assert.Equal(["both 1 2", "one 1", "both 1 2"], heard);
    }

    [Fact]
    public void Event_numbers_that_others_use_do_not_change()
    {
        Assert.Equal(
            (32, 34, 201),
            ((int)EventDefine.ApplicationPause_Change, (int)EventDefine.Scene_Switch, (int)EventDefine.UWPChatText)
        );
    }
}
