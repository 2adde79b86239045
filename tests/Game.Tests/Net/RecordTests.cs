using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using DravNet;
using ProtoBuf;
using Xunit;

namespace Game.Tests.Net;

public class RecordTests
{
    static readonly Type[] records = [.. typeof(OpCode).Assembly.GetTypes().Where(t => t.IsDefined(typeof(ProtoContractAttribute)))];

    /// <summary>A field with the number 1000, as a later version of the server might send it.</summary>
    static readonly byte[] unknownField = [0xC0, 0x3E, 0x07];

    [Fact]
    public void EveryOpCodeHasItsRecord() =>
        Assert.Empty(Enum.GetNames<OpCode>().Select(name => name[4..].ToLowerInvariant()).Except(records.Select(r => r.Name)));

    [Fact]
    public void EveryRecordKeepsToTheWireRules()
    {
        Assert.NotEmpty(records);
        foreach (Type record in records)
        {
            object empty = Activator.CreateInstance(record)!;
            var required = Fields(record).Where(f => f.wire.IsRequired && f.property.PropertyType.IsValueType);
            byte[] bytes = Write(empty);
            Assert.True(required.Select(f => f.wire.Tag).SequenceEqual(Tags(bytes)), $"{record.Name}: required zeros alone are written");

            byte[] newer = [.. bytes, .. unknownField];
            Assert.True(newer.SequenceEqual(Write(Read(record, newer))), $"{record.Name}: unknown fields are kept");

            object full = Filled(record);
            bytes = Write(full);
            Assert.True(Fields(record).Select(f => f.wire.Tag).SequenceEqual(Tags(bytes).Distinct()), $"{record.Name}: every field is written");
            Assert.Equivalent(full, Read(record, bytes), strict: true);
        }
    }

    /// <summary>A message body, an unknown text and a packed list whose stated length is far above that of the message.</summary>
    [Theory]
    [InlineData("080012F8FFFFFF07")]
    [InlineData("0800C23EF8FFFFFF07")]
    [InlineData("0800C23EFFFFFFFF0F")]
    public void AMessageShorterThanItSaysIsRefusedAndTakesNoMemory(string bytes)
    {
        byte[] message = Convert.FromHexString(bytes);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.ThrowsAny<Exception>(() => ProtoUtil.DeserializeProto<lockstep_uplink_tos>(message));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }

    public static TheoryData<object, string> Wire => new()
    {
        { new enter_battle_tos(), "0800" },
        { new network_delay_tos { seq = 300, timestamp = -1 }, "08AC02" + "10FFFFFFFFFFFFFFFFFF01" },
        { new request_frame_tos { frame_list = { 7, 8 } }, "0807" + "0808" },
        { new start_battle_toc { battle_info = new() { ip = "h", battle_id = 5 } }, "0A05" + "120168" + "2005" + "1800" },
        { new dm_battle_result_tos { battle_log = new() { verify_key = 1 } }, "1A04" + "0800" + "1001" + "3000" + "3800" },
        { new tb_battle_result_tos { camp_rank = { -1, 2 }, resources = "" }, "08FFFFFFFFFFFFFFFFFF01" + "0802" + "3A00" },
        { new main_skill_log_info { damage_rate = 1.5f }, "08001000180020002800300038004000480055" + "0000C03F" + "58006000" },
        { new gm_command_toc { respond = "好" }, "1203E5A5BD" },
    };

    [Theory]
    [MemberData(nameof(Wire))]
    public void RecordsThatPeersReadHaveTheseBytes(object record, string bytes) => Assert.Equal(bytes, Convert.ToHexString(Write(record)));

    /// <summary>A text, a record and a list whose stated length is two gigabytes.</summary>
    [Theory]
    [InlineData("12F0FFFFFF07")]
    [InlineData("0AF0FFFFFF07")]
    [InlineData("0A0612F0FFFFFF07")]
    [InlineData("C23EF0FFFFFF07")]
    public void AStatedLengthOfGigabytesTakesNoMemory(string bytes)
    {
        byte[] body = Convert.FromHexString(bytes);
        void Read() => Assert.ThrowsAny<Exception>(() => ProtoUtil.DeserializeProto<account_login_tos>(body));
        Read();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Read();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
    }

    static IEnumerable<(PropertyInfo property, ProtoMemberAttribute wire)> Fields(Type record) =>
        record.GetProperties().Select(p => (p, wire: p.GetCustomAttribute<ProtoMemberAttribute>()!)).Where(f => f.wire is not null);

    static byte[] Write(object record)
    {
        using var stream = new MemoryStream();
        Serializer.NonGeneric.Serialize(stream, record);
        return stream.ToArray();
    }

    static object Read(Type record, byte[] bytes) => Serializer.NonGeneric.Deserialize(record, new MemoryStream(bytes));

    static List<int> Tags(byte[] bytes)
    {
        var tags = new List<int>();
        using var reader = ProtoReader.State.Create(bytes, null!);
        while (reader.ReadFieldHeader() is > 0 and int tag)
        {
            tags.Add(tag);
            reader.SkipField();
        }
        return tags;
    }

    static object Filled(Type record)
    {
        object filled = Activator.CreateInstance(record)!;
        foreach ((PropertyInfo property, ProtoMemberAttribute wire) in Fields(record))
        {
            if (property.GetValue(filled) is IList list && property.PropertyType.IsGenericType)
            {
                Type element = property.PropertyType.GetGenericArguments()[0];
                list.Add(Value(element, wire.Tag));
                list.Add(Value(element, -wire.Tag));
            }
            else property.SetValue(filled, Value(property.PropertyType, -wire.Tag));
        }
        return filled;
    }

    static object Value(Type type, int seed) =>
        type == typeof(string) ? $"text {seed}"
        : type == typeof(byte[]) ? new byte[] { 1, (byte)seed }
        : type == typeof(bool) ? true
        : type == typeof(ulong) ? ulong.MaxValue - (uint)Math.Abs(seed)
        : type == typeof(long) ? long.MaxValue + seed - 100
        : type.IsValueType ? Convert.ChangeType(seed, type)
        : Filled(type);
}
