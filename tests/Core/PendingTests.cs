/*
 * Queues two calls under one key and runs both with a single Pending.Call, to show that an
 * exception in the first is reported without stopping the second.
 */
using Velmora.Client;

namespace Velmora.Tests;

public sealed class PendingTests : ScreenTest
{
    [Fact]
    public void A_call_that_fails_is_reported_and_the_next_one_runs()
    {
        var called = false;
        Pending.Add<object>("here", "first", static _ => throw new DivideByZeroException());
        Pending.Add<object>("here", "second", _ => called = true);
        Pending.Call("here", this);
        Assert.True(called);
        Expect<DivideByZeroException>();
    }
}
