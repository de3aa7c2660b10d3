/*
 * Exercises two ways to reuse scene objects. The pools made by Helper.Pool are filled from one
 * prefab and hand out copies with PopItem until PushItem returns them. CacheSystem finds the pool
 * by the prefab itself, and also drops copies that stay unused for long enough as time passes.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Pools;
using Xunit;

namespace ClientTests.Resources;

/// <summary>Tests of pools, which reuse objects instead of creating new ones.</summary>
public sealed class PoolTests : GameTest
{
    public PoolTests()
    {
        Helper.Create();
        Helper.Load();
    }

    static SceneObject Template()
    {
        var soldier = new SceneObject("Soldier");
        _ = new SceneObject("Shadow", soldier.Transform);
        return soldier;
    }

    [Fact]
    public void Renting_from_the_pool_a_thousand_times_allocates_nothing()
    {
        var pool = Helper.Pool.Create<PrefabPools>("Soldiers")!;
        pool.CreatePrefab(Template());
        var field = new SceneObject("Field").Transform;
        var rented = new SceneObject[1000];
        // All thousand objects are out before the first one returns, so the pool must really hold
        // a thousand and can't pass the same one around.
        void RentAndReturnAll()
        {
            for (var i = 0; i < rented.Length; i++)
                (rented[i] = pool.PopItem()!).Transform.SetParent(field, keepWorld: false);
            foreach (var soldier in rented)
                pool.PushItem(soldier);
        }
        // Only the first rounds may allocate memory, for the objects and for the pool itself.
        RentAndReturnAll();
        RentAndReturnAll();
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        RentAndReturnAll();
        Assert.Equal((0, 1000), (GC.GetAllocatedBytesForCurrentThread() - bytesAtStart, pool.GetSize()));
    }

    [Fact]
    public void A_pool_skips_destroyed_objects_and_takes_each_back_once()
    {
        var pool = Helper.Pool.Create<PrefabPools>("Soldiers")!;
        pool.CreatePrefab(Template(), size: 2);
        var first = pool.PopItem()!;
        var second = pool.PopItem()!;
        // The pool hands out inactive objects, so showing them is left to the caller.
        Assert.False(first.Active);
        pool.PushItem(first);
        // The second return of the same object is ignored, otherwise the size below would be 3.
        pool.PushItem(first);
        pool.PushItem(second);
        Assert.Equal(2, pool.GetSize());
        EngineObject.DestroyNow(first);
        Assert.Same(second, pool.PopItem());
        Assert.NotSame(second, pool.PopItem());
        // The name already belongs to a pool of another type, so no pool is returned.
        Assert.Null(Helper.Pool.Create<EffectObjectPool>("Soldiers"));
    }

    /// <summary>
    /// Objects attached to a returned object go back to their own pool, and unused copies are not kept forever.
    /// </summary>
    [Fact]
    public void Returned_copies_are_reused_and_dropped_after_a_while()
    {
        var cache = new CacheSystem();
        cache.OnSystemLoad();
        var horse = Template().Transform;
        var rider = Template().Transform;
        var rentedHorse = cache.Spawn(horse)!;
        var rentedRider = cache.Clone(rider)!;
        rentedRider.SetParent(rentedHorse);
        // Only the horse is returned here, but the rider attached to it must go back as well.
        cache.Despawn(rentedHorse);
        Assert.Equal((false, false), (cache.IsSpawned(rentedHorse), cache.IsSpawned(rentedRider)));
        Assert.Same(rentedRider, cache.Clone(rider));
        cache.DespawnClone(rentedRider);

        void WaitAndUpdate(float seconds)
        {
            Steps(1, seconds);
            cache.OnSystemUpdate();
            Steps(1);
        }
        WaitAndUpdate(40);
        // After 40 seconds the cloned rider is gone while the spawned horse is kept. The horse
        // follows by the time 100 seconds have passed.
        Assert.Equal((true, false), (rentedHorse.Alive, rentedRider.Alive));
        WaitAndUpdate(60);
        Assert.Equal((false, false), (rentedHorse.Alive, cache.IsPrefabUsing(horse)));
    }
}
