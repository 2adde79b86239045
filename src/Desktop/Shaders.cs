using System;
using System.Collections.Generic;
using DravGame;
using Engine.Visuals;

namespace Desktop;

/// <summary>
/// The code of all shaders. "camera", "things" and "image" are set for each draw; every other uniform is looked up by its name in the
/// material, then among the global values, and is zero if neither has it.
/// </summary>
static partial class Shaders
{
    /// <summary>Largest number of places in one draw: copies of a mesh or bones of a figure. Each has three rows of a matrix and a tint.</summary>
    public const int ThingsADraw = 48;

    /// <summary>Lays fog over a colour. Where the fog's texture is white, there is no fog.</summary>
    const string Fog = """
        uniform sampler2D _FogTex;
        vec3 veiled(vec3 colour, vec4 fog) { return colour * fog.a + 1.0 - fog.rgb; }

        """;

    const string MeshCorners = """
        #version 330
        layout(location = 0) in vec3 point;
        layout(location = 1) in vec2 textureAt;
        layout(location = 2) in vec3 normal;
        layout(location = 3) in vec4 cornerColour;
        uniform mat4 camera;
        uniform vec4 things[192];
        out vec4 colour;
        out vec2 at;

        """;

    /// <summary>
    /// Vertex shader of lit meshes. Light is computed at the corners, since there are far fewer corners than pixels. A wall gets the fog of
    /// the ground in front of it.
    /// </summary>
    const string LitCorners = MeshCorners + Fog + """
        uniform vec4 _Params;
        out vec2 fogAt;
        uniform vec4 toSun;
        uniform vec4 sunLight;
        uniform vec4 skyLight;
        uniform vec4 groundLight;
        uniform vec4 _sceneAmb_Color;
        void show() {
            int first = gl_InstanceID * 4;
            vec4 x = things[first], y = things[first + 1], z = things[first + 2], p = vec4(point, 1.0);
            // Normals are scaled inversely, so that they stay upright on stretched surfaces.
            vec3 up = normalize(vec3(dot(cross(y.xyz, z.xyz), normal), dot(cross(z.xyz, x.xyz), normal), dot(cross(x.xyz, y.xyz), normal)));
            vec3 light = mix(groundLight.rgb, skyLight.rgb, up.y * 0.5 + 0.5) + sunLight.rgb * max(dot(up, toSun.xyz), 0.0) + _sceneAmb_Color.rgb;
            colour = cornerColour * things[first + 3] * vec4(light, 1.0);
            at = textureAt;
            vec4 world = vec4(dot(x, p), dot(y, p), dot(z, p), 1.0);
            fogAt = (world.xz + up.xz) * _Params.z + _Params.xy;
            gl_Position = camera * world;
        }

        """;

    const string ThingCorners = LitCorners + "void main() { show(); colour.rgb = veiled(colour.rgb, textureLod(_FogTex, fogAt, 0.0)); }";

    /// <summary>Vertex shader of lit meshes with a texture, such as the ground. Their triangles are large, so the fog is looked up for each pixel.</summary>
    const string GroundCorners = LitCorners + "void main() { show(); }";

    /// <summary>
    /// Vertex shader of figures. The uniform "things" holds the places of their bones. Each corner of the mesh names its bone (textureAt.y), and tells how much
    /// it takes on the colour of the figure's team (textureAt.x). A corner whose colour has a low opacity is hardly shaded, so that it seems to glow. The game
    /// sets the uniforms whose names begin with an underscore.
    /// </summary>
    const string FigureCorners = MeshCorners + """
        uniform vec4 toSun;
        uniform vec4 sunLight;
        uniform vec4 skyLight;
        uniform vec4 groundLight;
        uniform vec4 coat;
        uniform vec4 _charMain_Color;
        uniform vec4 _charAmb_Color;
        uniform vec4 _SpecularDir;
        uniform vec4 _SpecularDirSecondary;
        uniform float _State_Multiplier;
        uniform float _Emission_Multiplier;
        uniform float _Transparency;
        void main() {
            int first = int(textureAt.y + 0.5) * 4;
            vec4 x = things[first], y = things[first + 1], z = things[first + 2], tint = things[first + 3], p = vec4(point, 1.0);
            vec3 up = normalize(vec3(dot(cross(y.xyz, z.xyz), normal), dot(cross(z.xyz, x.xyz), normal), dot(cross(x.xyz, y.xyz), normal)));
            // Maps without settings for the light on characters leave the colours of that light at zero: characters are then lit like the scene.
            vec3 ambient = _charAmb_Color.a > 0.0 ? _charAmb_Color.rgb * 2.0 : vec3(1.0), direct = _charMain_Color.a > 0.0 ? _charMain_Color.rgb : vec3(1.0);
            vec2 glint = max(-vec2(dot(up, _SpecularDir.xyz), dot(up, _SpecularDirSecondary.xyz) * 0.8), 0.0);
            vec3 light = mix(groundLight.rgb, skyLight.rgb, up.y * 0.5 + 0.5) * ambient + sunLight.rgb * max(dot(up, toSun.xyz), 0.0) * direct
                + dot(pow(glint, vec2(10.0)), vec2(0.22));
            vec3 base = cornerColour.rgb * mix(vec3(1.0), coat.rgb, textureAt.x) * tint.rgb;
            vec3 lit = base * mix(vec3(1.0), light, cornerColour.a) * (1.0 + abs(_Emission_Multiplier));
            colour = vec4(mix(lit, vec3(1.0, 0.28, 0.2), min(_State_Multiplier, 1.0)), tint.a * OPACITY);
            gl_Position = camera * vec4(dot(x, p), dot(y, p), dot(z, p), 1.0);
        }
        """;

    /// <summary>
    /// Common part of the vertex shaders for shapes seen through walls. Points behind the figure's middle get the depth of the middle, so that the shape of a
    /// transparent figure is hidden only by what is in front of it, not by the ground or the wall that it touches with its back.
    /// </summary>
    const string HiddenCorners = MeshCorners + """
        uniform vec4 coat;
        void show(vec4 world) {
            vec3 ahead = vec3(camera[0].w, camera[1].w, camera[2].w);
            vec2 beyond = world.xz - vec2(things[0].w, things[2].w);
            float behind = max(dot(beyond, ahead.xz) / max(dot(ahead.xz, ahead.xz), 0.0001), 0.0);
            vec4 middle = camera * vec4(world.xyz - ahead * behind, 1.0);
            gl_Position = camera * world;
            gl_Position.z = middle.z / middle.w * gl_Position.w;
        }

        """;

    /// <summary>Vertex shader for the plain shape of a figure that is seen through a wall, in a dark shade of its team's colour.</summary>
    public const string ShapeCorners = HiddenCorners + """
        void main() {
            int first = int(textureAt.y + 0.5) * 4;
            vec4 p = vec4(point, 1.0);
            colour = vec4(coat.rgb * 0.2, 1.0);
            show(vec4(dot(things[first], p), dot(things[first + 1], p), dot(things[first + 2], p), 1.0));
        }
        """;

    /// <summary>
    /// Vertex shader for a figure that is seen through a wall, in shades of its team's colour: what is nearer to the camera is lighter. Of several faces at one
    /// pixel the lightest is kept, so they can be drawn in any order without a depth test. Leaves out the dark line around the figure, whose faces turn away.
    /// </summary>
    public const string ReliefCorners = HiddenCorners + """
        void main() {
            int first = int(textureAt.y + 0.5) * 4;
            vec4 x = things[first], y = things[first + 1], z = things[first + 2], p = vec4(point, 1.0);
            vec3 up = normalize(vec3(dot(cross(y.xyz, z.xyz), normal), dot(cross(z.xyz, x.xyz), normal), dot(cross(x.xyz, y.xyz), normal)));
            show(vec4(dot(x, p), dot(y, p), dot(z, p), 1.0));
            float nearer = (camera * vec4(things[0].w, things[1].w, things[2].w, 1.0)).w - gl_Position.w;
            colour = vec4(coat.rgb * clamp(0.3 + 0.35 * nearer + 0.15 * up.y, 0.2, 0.9), 1.0);
            if ((camera * vec4(up, 0.0)).w > 0.0) gl_Position = vec4(0.0, 0.0, 2.0, 1.0);
        }
        """;

    const string PlainCorners = MeshCorners + """
        void main() {
            int first = gl_InstanceID * 4;
            vec4 p = vec4(point, 1.0);
            colour = cornerColour * things[first + 3];
            at = textureAt;
            gl_Position = camera * vec4(dot(things[first], p), dot(things[first + 1], p), dot(things[first + 2], p), 1.0);
        }
        """;

    /// <summary>Vertex shader for the light of lamps on the ground, which fades as the sky grows brighter.</summary>
    static readonly string NightCorners = PlainCorners.Replace("uniform mat4 camera;", "uniform mat4 camera;\nuniform vec4 skyLight;")
        .Replace("* things[first + 3];", "* things[first + 3] * vec4(1.0, 1.0, 1.0, clamp(1.6 - 3.0 * skyLight.g, 0.0, 1.0));");

    /// <summary>Vertex shader for light whose strength is a value of the material.</summary>
    static readonly string PulsingCorners = PlainCorners.Replace("uniform mat4 camera;", "uniform mat4 camera;\nuniform float _strength;")
        .Replace("* things[first + 3];", "* things[first + 3] * vec4(1.0, 1.0, 1.0, _strength);");

    /// <summary>Vertex shader of quads, and of image effects, which fill their target with one quad.</summary>
    public const string QuadCorners = """
        #version 330
        layout(location = 0) in vec3 point;
        layout(location = 1) in vec2 textureAt;
        layout(location = 3) in vec4 cornerColour;
        uniform mat4 camera;
        out vec4 colour;
        out vec2 at;
        void main() {
            colour = cornerColour;
            at = textureAt;
            gl_Position = camera * vec4(point, 1.0);
        }
        """;

    public const string Coloured = """
        #version 330
        in vec4 colour;
        out vec4 result;
        void main() { result = colour; }
        """;

    public const string Textured = """
        #version 330
        in vec4 colour;
        in vec2 at;
        uniform sampler2D image;
        out vec4 result;
        void main() { result = texture(image, at) * colour; }
        """;

    const string Ground = """
        #version 330
        in vec4 colour;
        in vec2 at;
        in vec2 fogAt;
        uniform sampler2D image;
        out vec4 result;

        """ + Fog + "void main() { result = vec4(veiled(texture(image, at).rgb * colour.rgb, texture(_FogTex, fogAt)), colour.a); }";

    /// <summary>Returns the code of the vertex and the pixel shader for the name that a material gives; null for an unknown name.</summary>
    public static (string Corners, string Pixels)? ForMesh(string name, bool hasTexture) => name switch
    {
        "Solid" => hasTexture ? (GroundCorners, Ground) : (ThingCorners, Coloured),
        "Solid" + Simple => hasTexture ? (ShadedCorners, ShadedGround.Replace("SHADE", OneLook)) : ForMesh("Solid", false),
        "Solid" + Soft => hasTexture ? (ShadedCorners, ShadedGround.Replace("SHADE", FiveLooks)) : ForMesh("Solid", false),
        VertexDepth => (PlainCorners, Black),
        VertexDepth + OfFigures => (FigureCorners.Replace("OPACITY", "1.0"), Black),
        "NightGlow" => (NightCorners, Coloured),
        Addtive_TintColor_Animation.Additive => (PulsingCorners, Coloured),
        "Unlit" or "SeeThrough" or "Glow" => (PlainCorners, hasTexture ? Textured : Coloured),
        "Figure" => (FigureCorners.Replace("OPACITY", "1.0"), Coloured),
        "Figure(Transparent)" or character_DistortionTransition.Shader_InGameMatCapTransparent => (FigureCorners.Replace("OPACITY", "_Transparency"), Coloured),
        _ when name.StartsWith("Zolv/Character/", StringComparison.Ordinal) => ForMesh("Figure", hasTexture),
        _ => null,
    };

    /// <summary>Whether figures with this shader hide others as walls do. Characters that can become invisible have other shaders.</summary>
    public static bool IsLikeAWall(string name) => name == "Figure";

    /// <summary>Whether the shape of a figure with this material is seen through walls.</summary>
    public static bool ShowsThroughWalls(Material material) =>
        material.Shader is character_DistortionTransition.Shader_InGameMatCap or character_DistortionTransition.Shader_InGameMatCapTest
        || material.Shader == character_DistortionTransition.Shader_InGameMatCapTransparent
            && material.Values.Floats.GetValueOrDefault(character_DistortionTransition.Silhouette) > 0;
}
