using System;
using System.Collections.Generic;
using System.IO;
using System.Net;
using System.Text.Json;
using ClientDataBase;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// What differs from one release to another: hosts, names of distribution channels, ids at services. It stands in "settings.json",
/// in the folder of <see cref="TableContent"/>, since the servers of a machine load no other content.
/// </summary>
public sealed record Deployment
{
    const string Name = "settings.json";

    static readonly JsonSerializerOptions readable = new() { AllowTrailingCommas = true, ReadCommentHandling = JsonCommentHandling.Skip };
    static Deployment? current;

    static Deployment() => StaticState.OnReset(static () => current = null);

    public static Deployment Current => TableContent.Current is { } content ? current ??= Read(content.Folder) : new();

    /// <summary>Game servers that are offered when the version record names none.</summary>
    public string[] ServerHosts { get; init; } = [];

    /// <summary>Servers on the player's own machine are reached without a network.</summary>
    public bool NeedsNetwork => !Array.TrueForAll(ServerHosts, static host => IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address));

    /// <summary>For those who work on the game: they are offered last.</summary>
    public string TestHost { get; init; } = "";
    public string LiveHost { get; init; } = "";

    /// <summary>Behind so many taps, this word leads to the updates that are being tested. Without one nothing does.</summary>
    public string TestPatchWord { get; init; } = "";
    public int TestPatchTaps { get; init; } = 10;

    /// <summary>The player is signed in already when the client starts.</summary>
    public string ChannelThatSignsIn { get; init; } = "";

    /// <summary>Hears of a signed-in player three seconds late.</summary>
    public string ChannelWithLateReport { get; init; } = "";

    /// <summary>Players may enter without a list of servers.</summary>
    public string[] ChannelsAlwaysOpen { get; init; } = [];

    /// <summary>Their logos open the client.</summary>
    public string[] ChannelsWithLogo { get; init; } = [];

    /// <summary>They have no dialog of their own to quit with.</summary>
    public string[] ChannelsWithOurQuitDialog { get; init; } = [];

    /// <summary>They do not tell whether their dialog is open.</summary>
    public string[] ChannelsWithSilentQuitDialog { get; init; } = [];

    /// <summary>"OrbixSDK" for releases through many channels, "IOSSDK" for those without an account service; else the maker's own.</summary>
    public string AccountService { get; init; } = "";

    public string OrbixAppId { get; init; } = "";

    /// <summary>There the service is told of one server, whichever the player is on.</summary>
    public string OrbixChannel { get; init; } = "";
    public int OrbixServerId { get; init; }
    public string OrbixServerName { get; init; } = "";

    /// <summary>Id of the game at the account service.</summary>
    public string AppId { get; init; } = "";

    /// <summary>The same, at the game servers.</summary>
    public string GameId { get; init; } = "";

    /// <summary>Prefix of the figures that clients send to the developers.</summary>
    public string MachineTag { get; init; } = "";

    public string PackageName { get; init; } = "";

    /// <summary>Where the members of a team hear each other, and as whom the game is known there.</summary>
    public string VoiceServer { get; init; } = "";
    public string VoiceAppId { get; init; } = "";
    public string VoiceAppKey { get; init; } = "";

    /// <summary>Takes recorded matches from players who send them. Without one nobody can.</summary>
    public string RecordServer { get; init; } = "";

    /// <summary>Address that goes with a shared picture.</summary>
    public string ShareAddress { get; init; } = "";

    /// <summary>Tokens by which the account service knows the events that it is told of.</summary>
    public Dictionary<string, string> EventTokens { get; init; } = [];

    public string TokenOf(string reported) => EventTokens.GetValueOrDefault(reported, "");

    static Deployment Read(string folder)
    {
        string file = Path.Combine(folder, Name);
        if (!File.Exists(file)) return new Deployment();
        try
        {
            return JsonSerializer.Deserialize<Deployment>(File.ReadAllText(file), readable) ?? new Deployment();
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            MDebug.LogError($"{Name} is not readable: {failure.Message}");
            return new Deployment();
        }
    }
}
